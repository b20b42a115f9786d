#include "base/Text.h"

#include <gmock/gmock.h>

using namespace engine;

namespace {

TEST(Text, LengthsCountUtf16Units) {
    const char* text = "a塔🐻é";    // 1, 1, 2 and 1 units
    EXPECT_EQ(Units(text), 5u);
    EXPECT_EQ(UnitPart(text, 1, 1), "塔");
    EXPECT_EQ(UnitPart(text, 2, 1), "🐻");    // never half of it
    EXPECT_EQ(UnitPart(text, 3, 1), "");
    EXPECT_EQ(UnitPart(text, 3), "é");
    EXPECT_EQ(UnitPart(text, 0, 3), "a塔🐻");
    EXPECT_EQ(UnitPart(text, 5), "");
    EXPECT_EQ(UnitPart(text, 99, 5), "");
}

TEST(Text, ConvertsUtf8ToCharactersAndBack) {
    std::string good = "aé塔🐻";
    EXPECT_EQ(FromUtf8(good), U"aé塔🐻");
    EXPECT_EQ(ToUtf8(FromUtf8(good)), good);
    for (std::string broken : {"\x80", "\xC0\x80", "\xE8\xAD", "\xED\xA0\x80", "\xF4\x90\x80\x80", "\xFF"})
        EXPECT_EQ(FromUtf8("a" + broken).substr(0, 2), U"a\uFFFD") << broken;
}

TEST(Text, ByteOrderMarkSelectsTheEncoding) {
    using namespace std::string_literals;
    for (const std::string& bytes :
         {"塔🐻"s, "\xEF\xBB\xBF塔🐻"s, "\xFF\xFE\x54\x58\x3D\xD8\x3B\xDC"s, "\xFE\xFF\x58\x54\xD8\x3D\xDC\x3B"s,
          "\xFF\xFE\0\0\x54\x58\0\0\x3B\xF4\x01\0"s, "\0\0\xFE\xFF\0\0\x58\x54\0\x01\xF4\x3B"s})
        EXPECT_EQ(DecodeText(bytes), "塔🐻");
    EXPECT_EQ(DecodeText("\xFF\xFE\x3D\xD8\x61\0\x3D\xD8"s),
              "\xEF\xBF\xBD"
              "a\xEF\xBF\xBD");    // half characters
    EXPECT_EQ(DecodeText(""), "");
}

}  // namespace
