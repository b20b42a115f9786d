#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "view/Texture.h"

namespace engine {

// Finds and draws the shapes (glyphs) of a text, in all scripts that the game supports. Each script has its own font; the font
// that a text asks for is ignored. Lengths are fractions of the font size. The pen is the point on the line where the next
// shape is drawn.
class Letters {
public:
    // A drawn shape of a text. Several letters may share a shape, and a letter may need several shapes.
    struct Glyph {
        int face;           // index of the font
        uint32_t number;    // index of the shape in the font
        Vec2 offset;        // distance from the pen to the shape's origin
        float advance;      // how far the pen moves to the right for the next shape
        size_t letter;      // the first letter that the shape shows: its index in the text
    };
    struct Picture {
        std::shared_ptr<Texture> sheet;    // null if there is nothing to draw, as for a space
        Rectangle uv;                      // the picture's part of the sheet, in fractions
        Rectangle area;                    // where to draw the picture, relative to the pen
    };

    // Returns the shapes of a part of the text, from left to right. The part begins at index `from` and ends before `to`.
    // At both ends of the part, Arabic letters still join with the letters outside it.
    std::vector<Glyph> Shape(std::u32string_view text, size_t from, size_t to, bool rightToLeft, bool bold);

    // Returns the picture of a shape at this size in pixels. Draws it at the first call.
    const Picture& Find(const Glyph& glyph, float pixels);
    void Tidy();    // call between frames: deletes all pictures if there are too many

    Letters();
    ~Letters();

private:
    struct Parts;
    std::unique_ptr<Parts> parts;
};

extern Letters letters;

// Joins the Arabic letters of a text, and puts them in the order in which they are drawn, from left to right. Only for code
// that breaks lines itself, because `Text` does the same for all other texts. `Text` leaves the result as it is.
std::string InDisplayOrder(std::string_view text);
bool IsInDisplayOrder(std::u32string_view text);

}  // namespace engine
