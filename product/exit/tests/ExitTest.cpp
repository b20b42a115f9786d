#include "base/Files.h"
#include "bridge/tests/PhoneTest.h"
#include "core/AppSettings.h"
#include "core/VelmoCfg.h"
#include "exit/ImageAnimation.h"
#include "exit/PaviloEscapeWindow.h"
#include "shell/QLAudio.h"
#include "ui/Input.h"
#include "web/tests/WebServer.h"

using namespace quillo;
using testing::Contains;
using testing::ElementsAre;

namespace {

struct Silence : IAudioLoader {
    std::shared_ptr<AudioClip> Load(const std::string&) override { return nullptr; }
    std::shared_ptr<AudioClip> Load(const std::string&, const std::string&) override { return nullptr; }
};

class ExitTest : public PhoneTest {
protected:
    ExitTest() {
        QLAudio::Init(std::make_shared<Silence>());
        phone.metaData = Data::Map{{"UMENG_CHANNEL", "A018"}, {"plugin_admanager", "yes"}};
        AppSettings::Current().DeleteKey(PaviloEscape::APP_SETTINGS_KEY);
    }
    void Wait(int frames) {
        for (int i = 0; i < frames; i++) {
            FinishWorkers(true);
            world.Frame(0.1f);
        }
    }
    void PressBackKey() {
        input.Key("escape", true);
        world.Frame(0.1f);
        input.Key("escape", false);
    }
    // The parts of the template.
    Ref<PaviloEscapeWindow> MakeWindow() {
        Ref<Object> root = Object::Create("window");
        root->SetActive(false);
        root->Add<CanvasGroup>();
        auto part = [](const char* name, Object& parent) {
            Ref<Object> made = Object::Create(name, &parent);
            made->Add<Rect>();
            return made;
        };
        Ref<PaviloEscapeWindow> window = root->Add<PaviloEscapeWindow>();
        Ref<Object> panel = part("panel", *root);
        window->selfWin = panel->Get<Rect>();
        window->titleLabel = part("title", *panel)->Add<Text>();
        window->seperator = part("line", *panel)->Get<Rect>();
        window->contentImg = part("ShowImg", *panel)->Add<RawImage>();
        window->contentImg->object->Add<AntiSpamClicker>();
        window->closeBtn = part("close", *panel)->Add<AntiSpamClicker>();
        for (Ref<Object>* button : {&window->confirmBtn, &window->exitBtn}) {
            *button = part("button", *panel);
            (*button)->Add<AntiSpamClicker>();
            part("word", **button)->Add<Text>();
        }
        root->SetActive(true);
        return window;
    }
    void End(Object* object) {
        object->Destroy();
        world.Frame(0.1f);
    }
    // Restarts the game with this server. Returns whether the window recommends an app.
    bool Recommends(const WebServer& server, float seconds) {
        VelmoCfg::Reload("[app]\napp_server=" + server.url);
        Ref<PaviloEscape> escape = Object::Create("escape")->Add<PaviloEscape>();
        Wait(int(seconds * 10));
        escape->InitEscape();
        Ref<PaviloEscapeWindow> window = MakeWindow();
        PressBackKey();
        bool recommends = window->titleLabel->text == "塔维猜你喜欢";
        if (recommends) {
            plugin.calls.clear();
            Ref<AntiSpamClicker> button = window->confirmBtn->Get<AntiSpamClicker>();
            button->Click.Raise(button);
            EXPECT_THAT(plugin.calls, testing::Contains(testing::HasSubstr("host")));
        }
        End(window->object);
        End(escape->object);
        return recommends;
    }
};

TEST_F(ExitTest, RecommendsOnlyWithAValidPicture) {
    ASSERT_TRUE(WritePng(folder + "/a.png", 4, 2, std::vector<uint32_t>(8, 0xFF0000FF)));
    std::string image = ReadFile(folder + "/a.png");
    auto page = [](const std::string& address) {
        return WebServer::Page(R"({"status": 1, "data": [{"app_key": "host", "image": ")" + address + R"("}]})");
    };
    EXPECT_FALSE(Recommends(WebServer({page("file://" + folder + "/a.png")}), 0.5f));
    for (const auto& [picture, recommends] : {std::pair(std::string("no picture"), false), {image + std::string(5 << 20, 'x'), false},
                                              {image, true}, {"no picture", true}}) {    // the last one stays
        WebServer pictures({WebServer::Page(picture), WebServer::Page(picture)});
        WebServer server({page(pictures.url + "a.png"), page(pictures.url + "a.png")});
        EXPECT_EQ(Recommends(server, 35), recommends) << picture.substr(0, 10);
        server.Finish();
        pictures.Finish();
        EXPECT_THAT(server.requests, testing::Each(testing::EndsWith(R"({"app_key":"com.quillo.police","platform":2,"lang":"zh"})")));
        EXPECT_EQ(server.requests.size(), recommends ? 1u : 2u);
        EXPECT_EQ(pictures.requests.size(), 1u) << "what was no good is not fetched again";
    }

    std::string nothing = WebServer::Page(R"({"status": 1, "data": []})");
    std::string stored = AppSettings::Current().GetString(PaviloEscape::APP_SETTINGS_KEY);
    EXPECT_TRUE(Recommends(WebServer({nothing}), 35));
    for (const std::string& broken : {stored.substr(0, 20), std::string("[]")}) {    // asks again after half a minute
        AppSettings::Current().SetValue(PaviloEscape::APP_SETTINGS_KEY, Any(broken));
        EXPECT_FALSE(Recommends(WebServer({nothing, nothing}), 35));
    }
}

TEST_F(ExitTest, OpensTheAppOrItsStore) {
    struct Case {
        const char* app;
        Phone::Network network;
        const char* asked;
        bool hasMarket = false;
        const char* language = "zh";
    };
    plugin.Provide("com.quillo.qlmodule.system.jni.PlatformSystem", std::make_shared<PlatformSystem>());    // notes calls with all arguments
    for (const Case& c : {Case{"com.quillo.police", Phone::Network::None, "apk/openLink com.quillo.police"},
                          Case{"host", Phone::Network::None, "showToast 不能下载了，请爸爸妈妈帮帮忙哦！"},
                          Case{"host", Phone::Network::None, "showToast It can’t be downloaded now. Ask your parents for help!", false, "en"},
                          Case{"host", Phone::Network::Carrier, "apk/openOtherMarket host"},
                          Case{"host", Phone::Network::Carrier, "apk/openMarketOrTip host", true},
                          Case{"host", Phone::Network::Local, "apk/openLink host"}}) {
        phone.network = c.network;
        phone.language = c.language;
        phone.answers["checkDownloadMarket"] = c.hasMarket;
        Ref<PaviloEscapeWindow> window = MakeWindow();
        PaviloEscapeWindow::Open();
        window->SetInfo({.app_key = c.app}, std::make_shared<Texture>(4, 2));
        plugin.calls.clear();
        Ref<AntiSpamClicker> button = window->confirmBtn->Get<AntiSpamClicker>();
        button->Click.Raise(button);
        EXPECT_THAT(plugin.calls, Contains("recordEvent 15b24024-7956-4025-8e88-6fe23b561cb3 马上玩")) << c.app;
        EXPECT_EQ(plugin.calls.back(), c.asked);
        EXPECT_TRUE(PaviloEscapeWindow::IsOpen());
        End(window->object);
    }
}

TEST_F(ExitTest, BackKeyDoesNothingDuringFades) {
    phone.metaData.Remove("plugin_admanager");    // nobody recommends anything
    Ref<PaviloEscape> escape = Object::Create("escape")->Add<PaviloEscape>();
    escape->InitEscape();
    MakeWindow();
    clocks.scale = 0;
    for (bool open : {true, false}) {
        for (int press = 0; press < 2; press++) {    // the second one comes while it still fades
            PressBackKey();
            EXPECT_EQ(PaviloEscapeWindow::IsOpen(), open);
        }
        Wait(3);
    }
    EXPECT_FALSE(PaviloEscapeWindow::Ins());
    clocks.scale = 1;
    End(escape->object);
    for (auto [seconds, name] : {std::pair(0.5f, "0-0.5s"), {0.55f, "0.6-1s"}, {4.2f, "4s以上"}})
        EXPECT_EQ(PaviloEscapeWindow::OpeningDelay(seconds), name);
}

TEST_F(ExitTest, ImageAnimationPlaysAndPauses) {
    Ref<Object> object = Object::Create("hand");
    Ref<Image> image = object->Add<Image>();
    Ref<ImageAnimation> animation = object->Add<ImageAnimation>();
    auto& row = animation->dataList.emplace_back();
    row.name = "click", row.fps = 10;
    for (int i = 0; i < 4; i++) row.sprites.push_back(std::make_shared<Texture>(i + 1, 1));
    auto seen = [&](float seconds) {    // the pictures' numbers
        std::string all;
        for (int i = 0; i < int(seconds * 100); i++) {
            if (char now = char('0' + image->sprite->Width() - 1); all.empty() || now != all.back()) all += now;
            world.Frame(0.01f);
        }
        return all;
    };
    animation->Play("click", false, true);
    EXPECT_EQ(seen(0.7f), "0123123");
    animation->Play("click");
    EXPECT_EQ(seen(0.7f), "0123");
    EXPECT_TRUE(animation->IsEndOfCurAnimation());
    animation->Play("click");
    for (int i = 0; i < 4; i++) world.Frame(0.06f);    // a slow phone
    EXPECT_EQ(animation->CurrentSpriteIndex(), 2);
    animation->Play("click", true);
    animation->Play("none");
    EXPECT_EQ(seen(0.7f), "3210");
    object->Add<PaviloEscapeClicker>();
    EXPECT_EQ(seen(3.3f), "0120");    // its last picture is the first one again
    EXPECT_EQ(seen(0.7f), "0120");
    object->SetActive(false);
    object->SetActive(true);
    EXPECT_EQ(seen(0.2f), "01");
    End(object.Get());
}

}  // namespace
