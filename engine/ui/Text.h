#pragma once

#include "ui/Graphic.h"
#include "ui/TextLayout.h"

namespace engine {

// A line or a paragraph in Chinese, Latin, Arabic or Korean letters; see TextLayout for its tags.
class Text : public Graphic, public TextStyle {
public:
    std::string text;

    const TextLayout& Layout() const;    // as it stands now; until the next call
    Vec2 PreferredSize() const;          // units: as wide as its longest line unbroken, as high as the lines it has now
    void Draw(Painter& painter, const Rectangle& area) override;
    static void Paint(Painter& painter, const TextLayout& layout, Vec2 corner, Colour colour);    // the lower left of its space
    static void Describe(Type<Text>& type);

private:
    mutable TextLayout layout;
    mutable std::string laidOut;         // what the layout was made for
    mutable TextStyle style;
    mutable Vec2 space{-1};
};

}  // namespace engine
