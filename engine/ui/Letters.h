#pragma once

#include <memory>
#include <string>
#include <vector>

#include "view/Texture.h"

namespace engine {

// Letters of all the scripts that the game speaks, as pictures in one sheet. Every font name gives the house's own faces,
// bold ones for a name that says so: each character comes from the first face that has it.
class Letters {
public:
    // One glyph of a shaped stretch, from where the stretch begins on its line.
    struct Glyph {
        int face;
        uint32_t number;
        float x, y, advance;    // pixels
        size_t text;            // which character it stands for: its place in the text
    };
    struct Picture {
        Rectangle uv;
        Vec2 size, offset;      // pixels; the offset goes from the pen to the lower left corner
    };

    // A stretch of one direction; the glyphs come from left to right.
    std::vector<Glyph> Shape(std::u32string_view text, bool rightToLeft, float pixels, bool bold);
    const Picture& Find(const Glyph& glyph, float pixels);
    float Ascent(float pixels) const { return pixels * 0.88f; }
    float Descent(float pixels) const { return pixels * 0.22f; }
    std::shared_ptr<Texture> Sheet();

    Letters();
    ~Letters();

private:
    struct Parts;
    std::unique_ptr<Parts> parts;
};

extern Letters letters;

std::u32string FromUtf8(std::string_view text);    // a broken sequence becomes U+FFFD

}  // namespace engine
