#include <gmock/gmock.h>

#include "stage/Play.h"
#include "ui/Widgets.h"

using namespace stage;
using testing::HasSubstr;

namespace {

std::string FaultsOf(const std::string& text) {
    try {
        ParsePlay(text, "a.play");
        return "";
    } catch (const PlayError& error) {
        return error.what();
    }
}

struct PlayTest : testing::Test {
    PlayTest() { types.Add<Button>(); }
};

TEST_F(PlayTest, ReadsAllPartsOfALine) {
    auto lines = ParsePlay("set Button.interactable #ffd080 # a colour is no comment\n"
                           "drag \"Button[name=a b].click\" to 0.5 0.25 to Button in 2 until not heard \"late within\" within 8\n"
                           "expect value Button.interactable true for 3\n"
                           "swipe left\n", "a.play");
    ASSERT_EQ(lines.size(), 4u);
    EXPECT_EQ(lines[0].value, "#ffd080");
    const Line& drag = lines[1];
    ASSERT_EQ(drag.things.size(), 3u);
    EXPECT_EQ(drag.things[0].wanted, "a b");
    EXPECT_EQ(drag.things[0].member, "click");
    EXPECT_EQ(drag.things[1].point, Vec2(0.5f, 0.25f));
    EXPECT_FLOAT_EQ(drag.seconds, 2);
    EXPECT_TRUE(drag.what->negated);
    EXPECT_EQ(drag.what->wanted, "late within");
    EXPECT_FLOAT_EQ(drag.within, 8);
    EXPECT_EQ(lines[2].what->wanted, "true");
    EXPECT_FLOAT_EQ(lines[2].seconds, 3);
    EXPECT_LT(lines[3].toward.x, 0);
}

TEST_F(PlayTest, IndentedLinesBelongToEach) {
    auto lines = ParsePlay("each 1 for 5:\n"
                           "    tap Button\n"
                           "    each 0.5 for 1:\n"
                           "        key back\n"
                           "    wait 1\n"
                           "wait 2\n", "a.play");
    ASSERT_EQ(lines.size(), 6u);
    EXPECT_EQ(lines[0].inner, 4u);
    EXPECT_EQ(lines[2].inner, 1u);
}

TEST_F(PlayTest, ReportsMistakesWithTheirLine) {
    struct { const char *play, *fault; } cases[] = {
        {"start\nfap Button", "a.play:2: \"fap\" is no verb"},
        {"tap Buton", "there is no class Buton"},
        {"tap Button[colour=red]", "Button has no field colour"},
        {"tap Button.fly", "neither a field nor a method fly"},
        {"until seen Button", "\"within\" is missing"},
        {"until sean Button within 3", "\"sean\" is no condition"},
        {"wait long", "must be a number, not long"},
        {"wait 1 2", "\"2\" does not belong here"},
        {"drag Button", "\"to\" is missing"},
        {"swipe north", "north is not left"},
        {"second finger 0.9 0.1 to Button", "the second finger needs points"},
        {"with colour red", "\"colour\" is no setting"},
        {"  wait 1", "may be indented"},
        {"each 1 for 5:\nwait 1", "a.play:1: each needs indented lines"},
        {"do nothing.play", "cannot read nothing.play"},
        {"fap\nwait 1\nwait", "a.play:3: the time in seconds is missing"},    // all at once
    };
    for (const auto& c : cases) EXPECT_THAT(FaultsOf(c.play), HasSubstr(c.fault)) << c.play;
}

}  // namespace
