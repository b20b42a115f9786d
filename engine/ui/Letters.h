#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "view/Texture.h"

namespace engine {

// The shapes of letters, in all the scripts that the game speaks. Whatever font a text names, it is set in the house's own
// faces, each script in one that has it. Lengths are shares of the letters' size.
class Letters {
public:
    // One shape of a stretch of text. Several letters may share one, and one letter may need several.
    struct Glyph {
        int face;
        uint32_t number;    // within the face
        Vec2 offset;        // from the pen
        float advance;      // how far the pen moves on
        size_t letter;      // the first letter that it stands for: its place in the text
    };
    struct Picture {
        std::shared_ptr<Texture> sheet;    // null for what has no ink, as a space
        Rectangle uv;
        Rectangle area;                    // from the pen
    };

    // What a part of the text looks like, from left to right. The letters around it decide how its ends are joined.
    std::vector<Glyph> Shape(std::u32string_view text, size_t from, size_t to, bool rightToLeft, bool bold);

    // Drawn when first asked for, at that size in pixels.
    const Picture& Find(const Glyph& glyph, float pixels);
    void Tidy();    // between frames: forgets old pictures when there are many

    Letters();
    ~Letters();

private:
    struct Parts;
    std::unique_ptr<Parts> parts;
};

extern Letters letters;

// Arabic letters joined and in the order in which they stand on the screen, for code that breaks such a text into lines by
// itself. Text shows them so; plain letters it joins, orders and breaks on its own.
std::string InDisplayOrder(std::string_view text);
bool IsInDisplayOrder(std::u32string_view text);

}  // namespace engine
