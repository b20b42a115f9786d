#include <gmock/gmock.h>

#include "base/Text.h"
#include "ui/TextLayout.h"

using namespace engine;
using testing::ElementsAre;

namespace {

// Returns the lines as shown, for a text of one paragraph.
std::vector<std::string> LinesOf(std::string_view text, const TextStyle& style, Vec2 space) {
    std::u32string letters = FromUtf8(text);
    TextLayout layout(text, style, space);
    std::vector<std::string> lines;
    float base = 1e9f;
    for (const TextLayout::Letter& letter : layout.letters) {
        if (letter.at.y < base - layout.size / 2) lines.emplace_back(), base = letter.at.y;
        lines.back() += ToUtf8(letters.substr(letter.glyph.letter, 1));
    }
    return lines;
}

TextStyle Sized(float size) {
    TextStyle style;
    style.size = size;
    return style;
}

TEST(TextLayoutTest, BreaksWhereReadersExpect) {
    struct Case { std::string text; float width; std::vector<std::string> lines; };
    const Case cases[] = {
        {"警察来了，快开门。", 40, {"警察来", "了，快开", "门。"}},        // no line begins with a comma or a full stop
        {"Look left and right", 52, {"Look left", "and right"}},
        {"Don’t run", 30, {"Don’t", "run"}},
        {"请按Play按钮", 38, {"请按", "Play按", "钮"}},
        {"Bottleneck", 30, {"Bottle", "neck"}},                       // a word longer than the line
        {"우리 경찰관", 45, {"우리", "경찰관"}},                         // Korean words stay whole, too
    };
    for (const Case& c : cases) EXPECT_EQ(LinesOf(c.text, Sized(10), {c.width, 100}), c.lines) << c.text;
}

TEST(TextLayoutTest, ArabicLettersJoinAndRunRightToLeft) {
    TextLayout word("باب", Sized(10), {500, 100});
    TextLayout apart("ب ا ب", Sized(10), {500, 100});
    ASSERT_EQ(word.letters.size(), 3u);
    EXPECT_EQ(word.letters.front().glyph.letter, 2u);                 // the last letter stands leftmost
    EXPECT_NE(word.letters.back().glyph.number, apart.letters.back().glyph.number);    // begins a word: joined

    // Latin letters and numbers in it run left to right. The first line has the beginning of the sentence.
    std::string text = "افتح الباب 25 مرة";
    TextLayout lines(text, Sized(10), {TextLayout("افتح الباب", Sized(10), {500, 100}).unbroken + 1, 100});
    EXPECT_EQ(lines.lines, 2);
    EXPECT_EQ(lines.letters.front().glyph.letter, 9u);    // the end of the second word
    EXPECT_EQ(LinesOf("باب 25", Sized(10), {500, 100}), std::vector<std::string>{"25 باب"});
}

TEST(TextLayoutTest, TextInDisplayOrderLooksTheSame) {
    for (std::string text : {"افتح الباب", "دار", "السلام عليكم 25"}) {
        TextLayout plain(text, Sized(10), {500, 100}), shown(InDisplayOrder(text), Sized(10), {500, 100});
        EXPECT_NEAR(plain.unbroken, shown.unbroken, plain.unbroken * 0.12f) << text;
        EXPECT_EQ(plain.letters.size(), shown.letters.size()) << text;
        EXPECT_EQ(InDisplayOrder(InDisplayOrder(text)), InDisplayOrder(text));
    }
    EXPECT_EQ(InDisplayOrder("abc\n一二"), "abc\n一二");
}

TEST(TextLayoutTest, FontsCoverAllScripts) {
    for (std::string text : {"塔维警官", "Tavik", "شرطي", "경찰관", "é", "ﻻ"}) {
        TextStyle style = Sized(10);
        style.font = "Arial.ttf";
        for (const auto& letter : TextLayout(text, style, {500, 100}).letters) EXPECT_NE(letter.glyph.number, 0u) << text;
    }
}

TEST(TextLayoutTest, TagsSetColoursAndAreNotShown) {
    struct Case { std::string text, seen; std::vector<int> colours; };
    const Case cases[] = {
        {"<color=#FFE92DFF>3</color><color=#F94545FF> /5</color>", "3 /5", {0, 1, 1, 1}},
        {"a<color=#ff0000>b<color=#00ff00>c</color>d</color>e", "abcde", {-1, 0, 1, 0, -1}},
        {"<b>x</b> <3 >", "x <3 >", {-1, -1, -1, -1, -1, -1}},
        {"<color=red>y</color>", "<color=red>y</color>", {}},
    };
    for (const Case& c : cases) {
        TextLayout layout(c.text, Sized(10), {1000, 100});
        EXPECT_EQ(layout.letters.size(), c.seen.size()) << c.text;
        for (size_t i = 0; i < c.colours.size(); i++) EXPECT_EQ(layout.letters[i].colour, c.colours[i]) << c.text << i;
    }
}

TEST(TextLayoutTest, BestFitTakesTheLargestSizeThatFits) {
    TextStyle style = Sized(99);
    style.bestFit = true;
    style.smallest = 10, style.largest = 80;
    std::string text = "过马路要左右看";    // seven letters as wide as they are high
    EXPECT_EQ(TextLayout(text, style, {1000, 1000}).size, 80);
    EXPECT_EQ(TextLayout(text, style, {355, 70}).size, 50);      // one line, bound by the width
    EXPECT_EQ(TextLayout(text, style, {165, 125}).size, 41);     // two lines of four
    EXPECT_EQ(TextLayout(text, style, {5, 5}).size, 10);
    EXPECT_EQ(LinesOf("Continuar", style, {100, 100}).size(), 1u) << "smaller letters rather than a cut word";
}

TEST(TextLayoutTest, AlignmentPlacesTheText) {
    TextStyle style = Sized(10);
    float lowest = 1e9f, highest = 0;
    for (int i = 0; i < 9; i++) {
        style.align = TextStyle::Align(i);
        TextLayout layout("一二", style, {100, 90});
        Vec2 at = layout.letters.front().at;
        EXPECT_NEAR(at.x, 40 * (i % 3), 0.01);
        if (i == 1) highest = at.y;
        if (i == 4) EXPECT_NEAR(at.y, 45 - 3.6f, 0.1);
        if (i == 7) lowest = at.y;
    }
    EXPECT_NEAR(highest - lowest, 90 - 12, 0.01);
    style.clips = true;
    EXPECT_EQ(TextLayout("一\n二\n三", style, {100, 30}).lines, 2);
}

}  // namespace
