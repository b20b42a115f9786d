/*
 * Tests sharing from the script-facing functions down to a fake plug-in, and the matching of
 * authorisation keys to values. The fixture collects the engine's log lines, because several
 * outcomes show only there. Shares reach the plug-in during world.Frame, so the tests run a frame
 * before they look at calls, answers or alerts.
 */
#include "bridge/tests/PhoneTest.h"
#include "device/Listeners.h"
#include "facade/OMNI.h"
#include "sharing/Social.h"
#include "ui/Button.h"
#include "ui/Text.h"

using namespace quillo;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

namespace rooms { void sharing(engine::TypeList&); }

namespace {

// A phone that can share, and answers with a code.
struct Sharer {
    // Static, so that a test can change the answer after the Sharer has been handed to the
    // plug-in.
    inline static int code;
    // The parameters come in the order that Social sends: text, picture, title, link, platform.
    // The listener is called at once, so the answer is there after the same frame.
    void directShare(std::string, std::string, std::string, std::string, int platform, ShareListener listener) {
        listener(platform, code, code == 200 ? "" : "没有网络");
    }
    static void Describe(Type<Sharer>& type) { type.Method<&Sharer::directShare>("directShare"); }
};

class SharingTest : public PhoneTest {
protected:
    static void SetUpTestSuite() { rooms::sharing(types); }
    SharingTest() {
        listener = engineLog.Listen([this](const LogLine& line) { lines.push_back(line.text); });
    }
    ~SharingTest() override {
        // Runs while the log listener is still registered, so that lines from this frame still
        // find a living fixture.
        world.Frame(0.02f);    // takes closed alerts away
        // The listener captures this, so it must be gone before the fixture is.
        engineLog.StopListening(listener);
        // The phone outlives the test; left set, the flag would change the tests that follow.
        phone.inEditor = false;
    }
    std::vector<std::string> lines;
    int listener;
};

TEST_F(SharingTest, SharesAPictureAndReportsTheResult) {
    plugin.Provide("com.quillo.qlmodule.system.jni.PlatformSystem", std::make_shared<Sharer>());
    using P = OmniApiSocialPlatform;
    std::vector<std::string> answers;
    auto answer = [&](P platform, int code, const std::string& error) {
        answers.push_back(std::to_string(int(platform)) + " " + std::to_string(code) + error);
    };
    Sharer::code = 200;
    OMNI::Social::DirectShare(P::QQ, "title", "content", "a.png");
    OMNI::Social::DirectShare(P::SINA, "title", "content", "a.png", "https://b");
    EXPECT_THAT(plugin.calls, IsEmpty()) << "the game does not wait for it";
    world.Frame(0.02f);
    // The two spaces before 24 enclose the empty link of the form without a URL.
    EXPECT_THAT(plugin.calls, ElementsAre(testing::StartsWith("directShare content a.png title  24"),
                                          testing::StartsWith("directShare content a.png title https://b 1")));
    EXPECT_THAT(lines, Contains("分享成功").Times(2));
    EXPECT_FALSE(Find<Button>());

    Sharer::code = 0;
    // Both calls fail with code 0, but only the first has somewhere to report it. The null
    // callback of the second must stay silent instead of raising the default alert.
    OMNI::Social::DirectShare(P::WEIXIN, "title", "content", "a.png", "", answer);
    OMNI::Social::DirectShare(P::WEIXIN, "title", "content", "a.png", "", nullptr);
    world.Frame(0.02f);
    // Platform 22 is WEIXIN, 0 is the code, and the error text follows without a space.
    EXPECT_THAT(answers, ElementsAre("22 0没有网络"));
    EXPECT_FALSE(Find<Button>()) << "whoever gives a callback tells of failures himself";
    OMNI::Social::DirectShare(P::WEIXIN, "title", "content", "a.png");
    world.Frame(0.02f);
    auto shown = FindAll<Text>();
    EXPECT_TRUE(std::ranges::any_of(shown, [](const Ref<Text>& text) { return text->text == "没有网络"; }));
    ASSERT_TRUE(Find<Button>());
    // Closes the alert, so that the frame in the destructor can remove it before the next test
    // searches for buttons.
    Find<Button>()->click.Raise();
}

TEST_F(SharingTest, WithoutAPlatformNothingIsShared) {
    Social::OpenShareWithImagePath({}, "content", "a.png", "title", "");
    EXPECT_THAT(lines, ElementsAre("平台不能为空"));
    phone.inEditor = true;
    Social::DirectShare(Social::Platform::QQ, "content", "a.png", "title", "");
    Social::OpenShareWithImagePath({Social::Platform::QQ}, "content", "a.png", "title", "");
    world.Frame(0.02f);
    EXPECT_THAT(plugin.calls, IsEmpty());
}

TEST_F(SharingTest, AuthorisationMatchesKeysToValues) {
    std::map<std::string, std::string> got;
    AndroidAuthListener listener{[&](Social::Platform, int, auto values) { got = values; }};
    listener.onAuth(24, 200, "name,city", "Tavik,Beijing");
    // The map sorts by key, so city comes before name although it was sent second.
    EXPECT_THAT(got, ElementsAre(Pair("city", "Beijing"), Pair("name", "Tavik")));
    // Two keys have no value here. The result holds only name, which also shows that each answer
    // starts from a new map.
    listener.onAuth(24, 200, "name,city,age", "Tavik");
    EXPECT_THAT(got, ElementsAre(Pair("name", "Tavik")));
    // Removes the lines that onAuth logged, so that the exact comparison below sees only those of
    // Authorize.
    lines.clear();
    Social::Authorize(Social::Platform::QQ, [](auto...) { FAIL(); });
    world.Frame(0.02f);
    EXPECT_THAT(lines, ElementsAre("请设置appkey"));
}

}  // namespace
