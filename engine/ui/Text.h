#pragma once

#include "ui/Graphic.h"
#include "ui/TextLayout.h"

namespace engine {

// A line or a paragraph in Chinese, Latin, Arabic or Korean letters. The tags <b> and <color=#rrggbb> format parts of it.
class Text : public Graphic, public TextStyle {
public:
    std::string text;

    const TextLayout& Layout() const;    // positions of the text's letters; valid until the next call
    // Returns the width that the text needs on one line, and the height that it needs with its line breaks; in units.
    Vec2 PreferredSize() const;
    void Draw(Painter& painter, const Rectangle& area) override;
    // Paints the letters of a layout. `corner` is the lower left corner of the text's area.
    static void Paint(Painter& painter, const TextLayout& layout, Vec2 corner, Colour colour);
    static void Describe(Type<Text>& type);

private:
    mutable TextLayout layout;
    mutable std::string laidOut;         // the text that `layout` was made for
    mutable TextStyle style;             // the style that `layout` was made for
    mutable Vec2 space{-1};              // the size of the Rect that `layout` was made for
};

}  // namespace engine
