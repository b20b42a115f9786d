#pragma once

#include <string>
#include <vector>

#include "ui/Letters.h"

namespace engine {

// How a text is set. Equal styles set the same words alike.
struct TextStyle {
    std::string font;                    // any name will do; one with "Bold" in it gives bold letters
    float size = 32;
    enum class Align { UpperLeft, UpperCentre, UpperRight, MiddleLeft, MiddleCentre, MiddleRight, LowerLeft, LowerCentre,
                       LowerRight } align = Align::MiddleCentre;
    bool wraps = true;                   // into lines as wide as its space
    bool clips = false;                  // shows only what fits into its space
    bool bestFit = false;                // takes the largest size at which all fits, between these
    float smallest = 10, largest = 40;
    float lineSpacing = 1;

    bool operator==(const TextStyle&) const = default;
};

// The letters of a text, each in its place. Knows nothing of screens: lengths are units, from the lower left corner of the
// space. <color=#rrggbb>…</color> and <b>…</b> are understood, however deep; any other tag is shown as it stands.
class TextLayout {
public:
    struct Letter {
        Letters::Glyph glyph;
        Vec2 at;         // where its pen stands
        int colour;      // in `colours`; -1: the text's own
    };

    TextLayout() = default;
    TextLayout(std::string_view text, const TextStyle& style, Vec2 space);

    std::vector<Letter> letters;
    std::vector<Colour> colours;
    float size = 0;                      // of the letters
    int lines = 0;
    Vec2 extent{0};                      // what the lines take up
    float unbroken = 0;                  // how wide it would be without a space to keep to
};

}  // namespace engine
