#pragma once

#include <cstdint>
#include <string>

#include "base/Maths.h"

namespace quillo {

using namespace engine;

// Converts colours to and from 32-bit numbers, one byte a channel.
struct ColorUtil {
    enum class Format { RGBA, ARGB, RGB };    // highest byte first; RGB leaves the highest byte 0

    static uint32_t Color2Uint(Colour color, Format format = Format::RGB);
    static Colour Uint2Color(uint32_t colorUint, Format format = Format::RGB);
    // Reads a number like "0xFF8000" or "FF8000". Throws if the text is invalid.
    static Colour String2Color(const std::string& colorString, Format format = Format::RGB);

    // True if the channels' differences add up to less than 256 / tolerance. A higher tolerance is stricter.
    static bool UintColorSimilar(uint32_t a, uint32_t b, Format format, int tolerance = 8);
};

}  // namespace quillo
