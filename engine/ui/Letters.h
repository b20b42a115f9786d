#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "view/Texture.h"

namespace engine {

// Shapes and draws letters in all scripts that the game supports. It always uses its own fonts, one for each script, whatever
// font the text names. Lengths are fractions of the font size.
class Letters {
public:
    // One drawn shape of a text. Several letters may share one, and one letter may need several.
    struct Glyph {
        int face;
        uint32_t number;    // index in the font
        Vec2 offset;        // from the pen
        float advance;      // how far the pen moves on
        size_t letter;      // index in the text of the first letter that it shows
    };
    struct Picture {
        std::shared_ptr<Texture> sheet;    // null if there is nothing to draw, as for a space
        Rectangle uv;
        Rectangle area;                    // from the pen
    };

    // Returns the shapes of a part of the text, from left to right. The letters around it decide how its ends join.
    std::vector<Glyph> Shape(std::u32string_view text, size_t from, size_t to, bool rightToLeft, bool bold);

    // Returns the picture of a shape at this size in pixels. Draws it at the first call.
    const Picture& Find(const Glyph& glyph, float pixels);
    void Tidy();    // between frames: deletes the pictures if there are too many

    Letters();
    ~Letters();

private:
    struct Parts;
    std::unique_ptr<Parts> parts;
};

extern Letters letters;

// Returns Arabic text with its letters joined and in screen order, for code that breaks lines by itself. `Text` shows such a
// text as it is; normal text it joins, orders and breaks on its own.
std::string InDisplayOrder(std::string_view text);
bool IsInDisplayOrder(std::u32string_view text);

}  // namespace engine
