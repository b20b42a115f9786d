#pragma once

#include <cstdint>
#include <string>

#include "base/Maths.h"

namespace quillo {

using namespace engine;

// Colours as 32-bit numbers, a byte a channel.
struct ColorUtil {
    enum class Format { RGBA, ARGB, RGB };    // the highest byte first; RGB has none for alpha and leaves the highest 0

    static uint32_t Color2Uint(Colour color, Format format = Format::RGB);
    static Colour Uint2Color(uint32_t colorUint, Format format = Format::RGB);
    static Colour String2Color(const std::string& colorString, Format format = Format::RGB);    // "0xFF8000" or "FF8000"

    // The channels differ by less than 256 / tolerance in all: the higher, the stricter.
    static bool UintColorSimilar(uint32_t a, uint32_t b, Format format, int tolerance = 8);
};

}  // namespace quillo
