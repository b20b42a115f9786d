#pragma once

#include <string>
#include <vector>

#include "ui/Letters.h"

namespace engine {

// The format of a text.
struct TextStyle {
    std::string font;                    // a name that contains "Bold" gives bold letters; other names have no effect
    float size = 32;                     // canvas units
    enum class Align { UpperLeft, UpperCentre, UpperRight, MiddleLeft, MiddleCentre, MiddleRight, LowerLeft, LowerCentre,
                       LowerRight } align = Align::MiddleCentre;
    bool wraps = true;                   // true: breaks lines at the width of the text's area
    bool clips = false;                  // true: hides what does not fit into the text's area
    bool bestFit = false;                // true: ignores `size`; uses the largest size from `smallest` to `largest` that fits
    float smallest = 10, largest = 40;
    float lineSpacing = 1;               // multiplies the font's line height

    bool operator==(const TextStyle&) const = default;
};

// The positions of a text's letters, in canvas units from the lower left corner of the text's area.
// <color=#rrggbb>…</color> and <b>…</b> may be nested. Any other tag is shown as text.
class TextLayout {
public:
    struct Letter {
        Letters::Glyph glyph;
        Vec2 at;         // the point on the baseline where the glyph begins
        int colour;      // index in `colours`; -1: the colour of the text
    };

    TextLayout() = default;
    TextLayout(std::string_view text, const TextStyle& style, Vec2 space);

    std::vector<Letter> letters;
    std::vector<Colour> colours;
    float size = 0;                      // font size, units
    int lines = 0;
    Vec2 extent{0};                      // size of all lines together
    float unbroken = 0;                  // width that the text would have without line breaks
};

}  // namespace engine
