#include <SDL2/SDL.h>
#include <gmock/gmock.h>

#include "base/Log.h"
#include "device/Engine.h"
#include "device/Events.h"
#include "device/Phone.h"
#include "device/Plugin.h"
#include "ui/Input.h"
#include "view/Camera.h"
#include "world/World.h"

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class Receiver : public Component {
public:
    std::vector<std::string> told;
    void END_SPLASH() { told.push_back("splash over"); }
    void Reply(std::string text) { told.push_back(text); }
    void Pause(bool on) { told.push_back(on ? "pause" : "on again"); }
    static void Describe(Type<Receiver>& type) {
        type.Method<&Receiver::END_SPLASH>("END_SPLASH");
        type.Method<&Receiver::Reply>("Reply");
        type.Method<&Receiver::Pause>("Pause");
    }
};

class Peer {
public:
    int level = 30;
    std::string Ask(std::string question) {
        plugin.Send("Receiver", "Reply", question + "!");
        return "later";
    }
    std::string Tell(std::string id) { return id; }
    std::string TellMore(std::string id, int times) { return id + std::to_string(times); }
    void Fail() { throw FormatException("no luck"); }
    static void Describe(Type<Peer>& type) {
        type.Field("SDK_INT", &Peer::level);
        type.Method<&Peer::Ask>("ask");
        type.Method<&Peer::Tell>("tell");
        type.Method<&Peer::TellMore>("tell");
        type.Method<&Peer::Fail>("fail");
    }
};

std::string FailureOf(const std::function<void()>& call) {
    try {
        call();
        return "";
    } catch (const NativeException& exception) {
        return exception.what();
    }
}

struct PluginTest : testing::Test {
    PluginTest() {
        static bool started = (StartRooms(), true);
        (void)started;
        plugin = Plugin();
        plugin.Provide("com.maker.System", std::make_shared<Peer>(), {{"ask", 0}});
        receiver = Object::Create("Receiver")->Add<Receiver>();
    }
    ~PluginTest() override { world.Close(); }
    Ref<Receiver> receiver;
};

TEST_F(PluginTest, MethodsAreFoundByNameAndExactTypes) {
    NativeClass system = plugin.Find("com.maker.System");
    EXPECT_EQ(system.Call<std::string>("tell", "a"), "a");
    EXPECT_EQ(system.Call<std::string>("tell", "a", 2), "a2");
    EXPECT_EQ(system.Call<std::string>("tell", Any()), "");    // null fits a text
    EXPECT_EQ(system.Field("SDK_INT").To<int>(), 30);
    EXPECT_EQ(FailureOf([&] { system.Call("tell", "a", 2.0f); }), "com.maker.System has no method tell(text, float)");
    EXPECT_THAT(FailureOf([&] { system.Call("fly"); }), HasSubstr("has no method fly()"));
    EXPECT_THAT(FailureOf([&] { system.Call("fail"); }), HasSubstr("no luck"));
    EXPECT_TRUE(plugin.Find("com.maker.Other").IsMissing());
    phone.hasPlugin = false;
    EXPECT_TRUE(plugin.Find("com.maker.System").IsMissing());
    phone.hasPlugin = true;
}

TEST_F(PluginTest, MessagesArriveInALaterFrame) {
    NativeClass system = plugin.Find("com.maker.System");
    EXPECT_EQ(system.Call<std::string>("ask", "name"), "later");
    EXPECT_TRUE(receiver->told.empty());
    plugin.Send("Receiver", "END_SPLASH", "ignored");
    plugin.Send("Receiver", "Pause", true);
    bool ran = false;
    plugin.RunOnUiThread([&] { ran = true; });
    EXPECT_FALSE(ran);
    world.Frame(0.1f);
    EXPECT_TRUE(ran);
    EXPECT_THAT(receiver->told, ElementsAre("name!", "splash over", "pause"));
    EXPECT_THAT(plugin.calls, ElementsAre("ask ..."));    // what is private is not kept

    int faults = engineLog.Faults();
    plugin.Send("Nobody", "Reply");
    world.Frame(0.1f);
    EXPECT_EQ(engineLog.Faults(), faults);
    plugin.Send("Receiver", "Replie");
    world.Frame(0.1f);
    EXPECT_EQ(engineLog.Faults(), faults + 1);
}

// Real events of a window half as large as the display's pixels, with black edges at its sides.
TEST(EventsTest, WindowEventsBecomeTouchesAndKeys) {
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "dummy");
    ASSERT_EQ(SDL_Init(SDL_INIT_VIDEO), 0);
    SDL_Window* window = SDL_CreateWindow("", 0, 0, 640, 360, 0);
    SDL_PumpEvents();
    SDL_FlushEvents(SDL_FIRSTEVENT, SDL_LASTEVENT);
    unsigned id = SDL_GetWindowID(window);
    const Screen whole = std::exchange(screen, {.width = 960, .height = 720, .left = 160});
    auto happens = [&](auto set) {
        SDL_Event event{};
        set(event);
        SDL_PushEvent(&event);
    };
    auto finger = [&](unsigned type, SDL_FingerID which, float x, float y) {
        happens([&](SDL_Event& e) { e.type = type, e.tfinger.fingerId = which, e.tfinger.x = x, e.tfinger.y = y; });
    };
    happens([&](SDL_Event& e) { e.type = SDL_MOUSEBUTTONDOWN, e.button = {SDL_MOUSEBUTTONDOWN, 0, id, 0, SDL_BUTTON_LEFT, 1, 1, 0, 160, 90}; });
    finger(SDL_FINGERDOWN, 7001, 0.5f, 0.25f);
    finger(SDL_FINGERDOWN, 7002, 0.25f, 1);
    happens([&](SDL_Event& e) { e.type = SDL_KEYDOWN, e.key.keysym.sym = SDLK_AC_BACK; });
    EXPECT_FALSE(TakeInEvents());
    input.NextFrame();
    ASSERT_EQ(input.touches.size(), 3u);
    EXPECT_EQ(input.touches[0].position, Vec2(160, 540));
    EXPECT_EQ(input.touches[1].position, Vec2(480, 540));
    EXPECT_EQ(input.touches[2].position, Vec2(160, 0));
    EXPECT_THAT((std::vector{input.touches[0].id, input.touches[1].id, input.touches[2].id}), ElementsAre(0, 1, 2));
    EXPECT_TRUE(input.KeyPressed("escape"));

    finger(SDL_FINGERUP, 7001, 0.5f, 0.25f);
    finger(SDL_FINGERDOWN, 7003, 1, 0);    // takes the free number
    TakeInEvents();
    input.NextFrame();
    EXPECT_EQ(input.touches[1].phase, Touch::Ended);
    input.NextFrame();
    EXPECT_EQ(input.touches.back().id, 1);
    EXPECT_EQ(input.touches.back().position, Vec2(960, 720));

    // TakeInEvents blocks until the game returns from the background. All touches are lost meanwhile.
    auto shows = [&](unsigned char what) { happens([&](SDL_Event& e) { e.type = SDL_WINDOWEVENT, e.window.windowID = id, e.window.event = what; }); };
    std::vector<std::string> told;
    struct Owner : engine::Thing {} owner;
    world.onPause.Add(&owner, [&](bool away) { told.push_back(away ? "away" : "back"); });
    shows(SDL_WINDOWEVENT_MINIMIZED);
    shows(SDL_WINDOWEVENT_RESTORED);
    EXPECT_TRUE(TakeInEvents());
    EXPECT_THAT(told, ElementsAre("away", "back"));
    input.NextFrame();
    for (const Touch& touch : input.touches) EXPECT_EQ(touch.phase, Touch::Lost);
    screen = whole;
    SDL_DestroyWindow(window);
    SDL_Quit();
}

}  // namespace
