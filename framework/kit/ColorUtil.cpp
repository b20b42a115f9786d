/*
 * Packs colours into 32-bit numbers and unpacks them, driven by one table that gives the channels
 * of each format and their bit positions. Both conversions and the similarity test loop over that
 * table, so a channel that a format lacks is neither written, read nor compared. Text is parsed to
 * a number first and then takes the same way as any packed colour.
 */
#include "kit/ColorUtil.h"

#include <algorithm>
#include <charconv>
#include <cstdlib>
#include <vector>

#include "base/Error.h"
#include "base/Text.h"

namespace quillo {
namespace {

struct Channel {
    float Colour::*value;
    int shift;
};

const std::vector<Channel>& ChannelsOf(ColorUtil::Format format) {
    // The rows must stay in the order of the enum Format, whose value is the index.
    static const std::vector<Channel> all[] = {
        {{&Colour::r, 24}, {&Colour::g, 16}, {&Colour::b, 8}, {&Colour::a, 0}},
        {{&Colour::r, 16}, {&Colour::g, 8}, {&Colour::b, 0}, {&Colour::a, 24}},
        {{&Colour::r, 16}, {&Colour::g, 8}, {&Colour::b, 0}},
    };
    return all[int(format)];
}

int ByteAt(uint32_t color, int shift) { return int(color >> shift & 255); }

}  // namespace

uint32_t ColorUtil::Color2Uint(Colour color, Format format) {
    uint32_t packed = 0;
    // Clamping keeps a channel from spilling into its neighbour's byte. Adding 0.5 rounds to the
    // nearest: 0.5 gives 127.5, then 128.
    for (auto [value, shift] : ChannelsOf(format)) packed |= uint32_t(Clamp01(color.*value) * 255 + 0.5f) << shift;
    return packed;
}

Colour ColorUtil::Uint2Color(uint32_t colorUint, Format format) {
    Colour color;
    // With RGB, the alpha of `color` keeps its initial value.
    for (auto [value, shift] : ChannelsOf(format)) color.*value = float(ByteAt(colorUint, shift)) / 255;
    return color;
}

Colour ColorUtil::String2Color(const std::string& colorString, Format format) {
    if (colorString.empty() || colorString == "0") throw ArgumentOutOfRangeException("colorString is too short");
    std::string_view digits = colorString;
    if (digits.starts_with("0x") || digits.starts_with("0X")) digits.remove_prefix(2);
    digits = Trim(digits);
    uint32_t value = 0;
    auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value, 16);
    // The second test rejects text with a valid start, such as "FF80zz". More than 32 bits set
    // `error`.
    if (error != std::errc() || end != digits.data() + digits.size())
        throw ArgumentException("colorString is not uint parsable!");
    return Uint2Color(value, format);
}

bool ColorUtil::UintColorSimilar(uint32_t a, uint32_t b, Format format, int tolerance) {
    int difference = 0;
    for (auto [value, shift] : ChannelsOf(format)) difference += std::abs(ByteAt(a, shift) - ByteAt(b, shift));
    // With tolerance 8, the limit is 32, so a sum of 31 still passes. Tolerances below 1 count as
    // 1.
    return difference < 256 / std::max(tolerance, 1);
}

}  // namespace quillo
