#include <gmock/gmock.h>

#include "kit/VelmoWindow.h"

using namespace quillo;
using testing::ElementsAre;

namespace {

// Its animations end when the test says so.
class Window : public VelmoWindow {
public:
    std::vector<std::function<void()>> playing;
    static void Describe(Type<Window>& type) { type.Base<VelmoWindow>(); }

protected:
    void PlayOpenAnimation(std::function<void()> onComplete) override { playing.push_back(onComplete); }
    void PlayCloseAnimation(std::function<void()> onComplete) override { playing.push_back(onComplete); }
};

class PlainWindow : public VelmoWindow {
public:
    static void Describe(Type<PlainWindow>& type) { type.Base<VelmoWindow>(); }
};

class WindowTest : public testing::Test, public Thing {
protected:
    WindowTest() { engineLog.printing = false; }
    template <class T> static Ref<T> Make() {
        Ref<Object> made = Object::Create("window");
        made->SetActive(false);
        return made->Add<T>();
    }
};

TEST_F(WindowTest, ListenersMayCancelEachStep) {
    auto window = Make<PlainWindow>();
    std::vector<std::string> heard;
    bool objects = true;
    auto tell = [&](const char* what) { heard.push_back(what + std::string(window->object->IsActive() ? " shown" : " hidden")); };
    window->OnOpen.Add(this, [&](auto, CancelableEventArgs& args) { tell("open"), args.Canceled = objects; });
    window->OnOpenComplete.Add(this, [&](auto) { tell("opened"); });
    window->OnClose.Add(this, [&](auto, CancelableEventArgs& args) { tell("close"), args.Canceled = objects; });
    window->OnCloseComplete.Add(this, [&](auto) { tell("closed"); });

    window->Open();
    EXPECT_FALSE(window->IsOpen());
    objects = false;
    window->Open();
    window->Open();
    objects = true;
    window->Close();
    EXPECT_TRUE(window->IsOpen());
    objects = false;
    window->Close();
    EXPECT_THAT(heard, ElementsAre("open hidden", "open hidden", "opened shown", "close shown", "close shown", "closed shown"));
    EXPECT_FALSE(window->object->IsActive());
}

TEST_F(WindowTest, ListenersFailureReachesTheCaller) {
    auto window = Make<PlainWindow>();
    auto fail = [](auto&&...) { throw FormatException("no"); };
    window->OnOpen.Add(this, fail);
    EXPECT_THROW(window->Open(), FormatException);
    EXPECT_FALSE(window->IsOpen());
    window->OnOpen.Clear();
    window->Open();
    window->OnCloseComplete.Add(this, fail);
    EXPECT_THROW(window->Close(), FormatException);
    EXPECT_FALSE(window->IsOpen());
    EXPECT_TRUE(window->object->IsActive());
}

TEST_F(WindowTest, OpeningWhileItClosesKeepsItOpen) {
    auto window = Make<Window>();
    window->Open();
    window->Close();
    window->Open();
    int closed = 0;
    window->OnCloseComplete.Add(window.Get(), [&](auto&&...) { closed++; });
    for (const auto& end : std::vector(window->playing)) end();
    EXPECT_EQ(closed, 0);
    EXPECT_TRUE(window->object->IsActive());
    window->Close();
    window->playing.back()();
    EXPECT_FALSE(window->object->IsActive());
}

TEST_F(WindowTest, StackLogsClosedWindows) {
    auto a = Make<PlainWindow>(), b = Make<PlainWindow>(), c = Make<PlainWindow>();
    WindowSystem& system = WindowSystem::Ins();
    EXPECT_FALSE(system.TopWindow());
    for (const auto& window : {a, b, a}) system.AddToStack(window);
    EXPECT_EQ(system.WindowStack().size(), 2u);
    EXPECT_TRUE(system.TopWindow() == a);

    std::vector<std::string> lines;
    int listener = engineLog.Listen([&](const LogLine& line) { lines.push_back(line.text); });
    a->Open();
    lines.clear();
    c->Open();
    EXPECT_THAT(lines, ElementsAre("window:PlainWindowis wrongly closed, please check!."));
    engineLog.StopListening(listener);
    system.CloseAll();
    EXPECT_FALSE(a->IsOpen());
    EXPECT_TRUE(system.HasWindow(a));
}

}  // namespace
