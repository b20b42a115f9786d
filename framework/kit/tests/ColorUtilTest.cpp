/*
 * Checks colour packing, hexadecimal parsing, colour comparison and picture scaling. The first
 * three work on plain values, while the scaling test starts the view and opens a window before it
 * makes a texture.
 */
#include "kit/ColorUtil.h"

#include <gmock/gmock.h>

#include "base/Error.h"
#include "device/Window.h"
#include "kit/ImageResizeHD.h"
#include "view/Start.h"

using namespace quillo;
using enum ColorUtil::Format;

namespace {

TEST(ColorUtil, PacksAndUnpacksEveryLayout) {
    struct Case { ColorUtil::Format format; uint32_t packed; };
    for (const Case& c : {Case{RGBA, 0x12345678}, Case{ARGB, 0x78123456}, Case{RGB, 0x00123456}}) {
        Colour colour = ColorUtil::Uint2Color(c.packed, c.format);
        // RGB has no alpha: it is read as 1 and packed as a top byte of 0.
        EXPECT_EQ(colour, (Colour{0x12 / 255.0f, 0x34 / 255.0f, 0x56 / 255.0f, c.format == RGB ? 1 : 0x78 / 255.0f}));
        EXPECT_EQ(ColorUtil::Color2Uint(colour, c.format), c.packed);
    }
}

TEST(ColorUtil, ReadsHexadecimalTextOnly) {
    for (const char* good : {"FF8000", "0xff8000", "0XFF8000", " ff8000 "})
        EXPECT_EQ(ColorUtil::Color2Uint(ColorUtil::String2Color(good)), 0xFF8000u) << good;
    // Spaces are accepted around plain digits but not before the 0x prefix, and nine digits don't
    // fit into 32 bits.
    for (const char* bad : {"#FF8000", "0x", "-1", "+1", "123456789", "red", " 0xFF8000"})
        EXPECT_THROW(ColorUtil::String2Color(bad), ArgumentException) << bad;
    for (const char* tooShort : {"", "0"}) EXPECT_THROW(ColorUtil::String2Color(tooShort), ArgumentOutOfRangeException);
}

TEST(ColorUtil, SimilarityAddsUpAllChannels) {
    struct Case { uint32_t a, b; ColorUtil::Format format; int tolerance; bool similar; };
    // The channel differences are added, here 1 + 2 + 3 = 6. A higher tolerance is stricter: 6
    // passes at 8 but fails at 255, and 0 accepts even a difference of 255. RGB ignores the top
    // byte.
    for (const Case& c : {Case{0x102030, 0x112233, RGB, 8, true}, {0x102030, 0x112233, RGB, 255, false},
                          {0x102030, 0xFF102030, RGB, 255, true}, {0x28, 0, RGBA, 8, false},
                          {0x14, 0, RGBA, 8, true}, {0xFF0000, 0, RGB, 0, true}})
        EXPECT_EQ(ColorUtil::UintColorSimilar(c.a, c.b, c.format, c.tolerance), c.similar) << std::hex << c.a << " " << c.b;
}

TEST(ImageResizeHD, StretchesAPicture) {
    StartView();
    Window window;
    ASSERT_TRUE(window.Open("test", 64, 64, false)) << window.Problem();
    std::vector<uint32_t> pixels(100 * 50, 0xFF0000FF);    // red; blue in the upper half, half clear
    std::fill(pixels.begin() + 100 * 25, pixels.end(), 0x80FF0000);
    Texture picture(100, 50, pixels);
    auto larger = ImageResizeHD::Process(picture, 200, 100);
    EXPECT_EQ(larger->Width(), 200);
    EXPECT_EQ(larger->Height(), 100);
    // Rows 10 and 90 of 100 lie far from the colour edge at row 50, so blending at the edge
    // doesn't reach them.
    EXPECT_EQ(larger->Pixels()[200 * 10 + 100], 0xFF0000FF);
    EXPECT_EQ(larger->Pixels()[200 * 90 + 100], 0x80FF0000);
    EXPECT_EQ(picture.Width(), 100);
}

}  // namespace
