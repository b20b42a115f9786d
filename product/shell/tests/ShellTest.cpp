/*
 * Runs the shell's phone-facing classes against a simulated phone. A test sets up phone.answers,
 * phone.refused or a substitute Java-side object through plugin.Provide, calls the shell, steps
 * world.Frame so that delayed work and messages take effect, and then compares plugin.calls or
 * what its listeners heard. The world, input, clocks, log and plug-in are reached from outside the
 * tests, so tests that create objects destroy them at the end, often with one more frame.
 * Settings, advertisements, pausing, messages, analytics, the back key and permissions are covered
 * this way, while the size and PList tests at the end need no phone.
 */
#include <sys/wait.h>

#include <cstring>
#include <filesystem>
#include <sstream>

#include "base/Files.h"
#include "bridge/AndroidStrings.h"
#include "bridge/ParentCenterData.h"
#include "bridge/QuibAndroid.h"
#include "bridge/tests/PhoneTest.h"
#include "core/AppSettings.h"
#include "core/VelmoCfg.h"
#include "data/Resources.h"
#include "shell/Ads.h"
#include "shell/Analytics.h"
#include "shell/BackKey.h"
#include "shell/NativeEntry.h"
#include "shell/NativePluginEventHandler.h"
#include "shell/PList.h"
#include "shell/QLAudio.h"
#include "shell/QLCrashReport.h"
#include "shell/QLInitScene.h"
#include "sound/AudioSource.h"
#include "speech/SpeechEval.h"
#include "ui/Button.h"
#include "ui/Input.h"

using namespace quillo;
using testing::Contains;
using testing::ElementsAre;
using testing::Not;

namespace {

using ShellTest = PhoneTest;

// Two saves leave 2 in the settings file and 1 in the backup. When the file is damaged, Load must
// fall back to the 1, and the next Save must write 2 again without spoiling the backup.
TEST_F(ShellTest, DamagedSettingsAreReadFromTheBackup) {
    QLProductAppSettingsPersistantProvider provider;
    // Loads into a new storage on each call, so the result comes from what was stored and not from
    // the memory of the settings below. The -1 stands for a value that was not found.
    auto read = [&] {
        BinaryDataStorage settings;
        settings.Load(provider);
        return settings.GetInt("stars", -1);
    };
    // Before the first save there is neither a file nor a backup to read.
    EXPECT_EQ(read(), -1);
    BinaryDataStorage settings;
    // It takes two saves to get a backup that differs from the file: the second one keeps the 1
    // aside while writing the 2.
    for (int stars : {1, 2}) {
        settings.SetValue("stars", Any(stars));
        EXPECT_TRUE(settings.Save(provider));
        EXPECT_EQ(read(), stars);
    }
    // The second round proves that the save in the first did not copy the three damaged bytes over
    // the good backup. If it had, the read after the next damage could not give 1.
    for (int damage = 0; damage < 2; damage++) {
        QuibAndroid::WriteToFilesDir(".appsettings", {1, 2, 3});
        EXPECT_EQ(read(), 1);    // the copy before the last change
        EXPECT_TRUE(settings.Save(provider));
        EXPECT_EQ(read(), 2);
    }
    // A folder that bears the backup's name blocks writing it. Saving must still succeed, because
    // a backup that cannot be made is no reason to lose the new value.
    const std::string backup = phone.FilesFolder() + "/.appsettings.bak";
    std::filesystem::remove(backup);
    std::filesystem::create_directory(backup);    // so that none can be written
    settings.SetValue("stars", Any(3));
    EXPECT_TRUE(settings.Save(provider));
    EXPECT_EQ(read(), 3);
}

// A phone whose private folder fails: it keeps nothing, or cannot be read.
struct Sieve {
    // Static, so that a test can switch the mode after the object has been handed to the plug-in.
    // While false, no file exists and reads are empty; while true, each file is said to exist but
    // reading it throws. Writes are dropped without an error in both modes.
    inline static bool isFull = false;
    bool checkFileInFilesDir(std::string) { return isFull; }
    std::vector<uint8_t> readFromFilesDir(std::string) { return isFull ? throw IOException("") : std::vector<uint8_t>(); }
    void writeToFilesDir(std::string, std::vector<uint8_t>) {}
    // Calls from the shell find these methods by their text names, so the strings must match what
    // the shell asks for.
    static void Describe(Type<Sieve>& type) {
        type.Method<&Sieve::checkFileInFilesDir>("checkFileInFilesDir");
        type.Method<&Sieve::readFromFilesDir>("readFromFilesDir");
        type.Method<&Sieve::writeToFilesDir>("writeToFilesDir");
    }
};

// A dropped write raises no error, so Save has to notice by itself that the folder kept nothing
// and store the data somewhere that Load also looks.
TEST_F(ShellTest, SettingsAreSavedElsewhereIfThePrivateFolderFails) {
    // Takes the place of the phone's own class, since it is provided under the same Java name.
    plugin.Provide("com.quillo.qlmodule.system.jni.PlatformSystem", std::make_shared<Sieve>());
    for (bool isFull : {false, true}) {
        Sieve::isFull = isFull;
        QLProductAppSettingsPersistantProvider provider;
        BinaryDataStorage settings, read;
        // Gives 3 in the first round and 4 in the second, so a value left over from the first
        // cannot pass for the second.
        settings.SetValue("stars", Any(3 + isFull));
        EXPECT_TRUE(settings.Save(provider));
        EXPECT_TRUE(read.Load(provider));
        EXPECT_EQ(read.GetInt("stars"), 3 + isFull);
    }
}

// The phone may end the game at any moment, also while it writes.
TEST_F(ShellTest, SettingsSurviveAKill) {
    // A child process saves rising numbers without a pause and is killed after a delay that grows
    // by a millisecond each round, so that the kills fall at different points of a save. After
    // each kill the settings must load and must not have gone back.
    QLProductAppSettingsPersistantProvider provider;
    int stars = 0;
    // Runs at least 20 rounds. On a slow machine, where nothing has been saved by then, it goes on
    // until something is, up to 200.
    for (int milliseconds = 0; milliseconds < 20 || (stars == 0 && milliseconds < 200); milliseconds++) {
        // The child works on its own copy of the memory, so its ++stars does not change the count
        // here. The two processes share just the files.
        pid_t game = fork();
        // The child never leaves this loop, so it cannot run on into the rest of the test.
        if (game == 0)
            for (BinaryDataStorage settings;;) {
                settings.SetValue("stars", Any(++stars));
                settings.Save(provider);
            }
        usleep(unsigned(milliseconds) * 1000);
        // SIGKILL cannot be caught, so no destructor or handler gets to finish the write.
        kill(game, SIGKILL);
        // Waits until the child is really gone; otherwise it might still write while the settings
        // are read below.
        waitpid(game, nullptr, 0);
        BinaryDataStorage settings;
        bool first = !settings.Load(provider) && stars == 0;    // killed before anything was saved
        // If the last round read 40 and the child was killed while saving 43, then 41, 42 or 43
        // will do, but 39 would mean that a finished save was lost.
        ASSERT_TRUE(first || settings.GetInt("stars") >= stars) << milliseconds;
        stars = settings.GetInt("stars");
    }
    // Guards against a run in which each child died before its first save, which would pass
    // without testing anything.
    EXPECT_GT(stars, 0);
}

// The requests for a banner, and for full-screen advertisements in the game's first scene, in its second, and when the title
// returns.
TEST_F(ShellTest, EachPackageRequestsItsAdvertisements) {
    // The four lists are the calls expected at each moment, in the order in which the test goes
    // through them. The title comes last because it is a return to the title, after two scenes.
    struct Case {
        const char *channel, *configuration;
        std::vector<std::string> strip, first, second, title;
    };
    const std::vector<std::string> None, Strip{"addAd 2"}, Full{"showNative"};
    // The cases differ by channel and by switch. With has_ad, A005 gets a banner and a full-screen
    // request in the second scene; disable_native_ad removes the latter, and disable_native_ad_v2
    // moves it to the return to the title. A018 requests nothing even with has_ad, and A023 with
    // the second switch keeps its banner alone.
    for (const Case& c : {Case{"A005", "has_ad=true", Strip, None, Full, None},
                          Case{"A005", "", None, None, Full, None},
                          Case{"A005", "has_ad=true\ndisable_native_ad=true", Strip, None, None, None},
                          Case{"A005", "has_ad=true\ndisable_native_ad_v2=true", Strip, None, None, Full},
                          Case{"A018", "has_ad=true", None, None, None, None},
                          Case{"A023", "has_ad=true\ndisable_native_ad_v2=true", Strip, None, None, None}}) {
        phone.metaData.Set("UMENG_CHANNEL", c.channel);
        std::filesystem::create_directories(folder + "/resources");
        WriteFile(folder + "/resources/velmo.cfg", std::string("[app]\n") + c.configuration);
        resources.folder = folder;
        // The configuration was just rewritten on disk, so it has to be read again before the next
        // case.
        VelmoCfg::Reload();
        // Returns the advertisement calls caused by one moment. The twelve frames make up 1.2
        // seconds, which gives delayed requests time to go out, and the other calls of the plug-in
        // are filtered away.
        auto asked = [&](const std::function<void()>& moment) {
            plugin.calls.clear();
            moment();
            for (int i = 0; i < 12; i++) world.Frame(0.1f);
            std::erase_if(plugin.calls, [](const std::string& call) {
                return !call.starts_with("addAd") && call != "showNative";
            });
            return plugin.calls;
        };
        auto title = [] {
            ShowInsertAD::Instance()->SetIsWelcomeEntry(true);
            for (int i = 0; i < 2; i++) ShowNativeAD::Instance()->DelayInvoke();    // may be called twice for one title
        };
        auto scene = [] { ShowInsertAD::Instance()->BeginShowInsertAD(); };
        std::string which = std::string(c.channel) + " " + c.configuration;
        // The first title comes before any scene and must request nothing, in contrast to the same
        // step at the end.
        EXPECT_EQ(asked(title), None) << which;
        EXPECT_EQ(asked([] { BannerAD::Show(); }), c.strip) << which;
        // The same call is made twice and may give different results, since the first scene stays
        // free of full-screen advertisements in all cases.
        EXPECT_EQ(asked(scene), c.first) << which;
        EXPECT_EQ(asked(scene), c.second) << which;
        EXPECT_EQ(asked(title), c.title) << which;
        // What was seen in this case lives on in these two instances. They must go before the next
        // case, or its first scene would count as a later one.
        ShowInsertAD::Instance()->object->Destroy();
        ShowNativeAD::Instance()->object->Destroy();
        world.Frame(0.1f);
    }
}

// Supplies the same constant tone for whatever key is asked, so the audio tests need no sound
// files.
struct Tone : IAudioLoader {
    std::shared_ptr<AudioClip> Load(const std::string&) override {
        return std::make_shared<AudioClip>(1, 1000, std::vector<float>(9000, 0.5f));
    }
    std::shared_ptr<AudioClip> Load(const std::string& key, const std::string&) override { return Load(key); }
};

// Counts frames and real time.
class Player : public Component {
public:
    // Raised by two sources, so the number stands still only if both the frame callbacks and the
    // real-time timer stop.
    int steps = 0;
    // Runs on real seconds and so would not be halted by a time scale of 0 alone.
    void OnFirstFrame() override { Every(RealSeconds(0.1), [this] { steps++; }); }
    void OnFrame() override { steps++; }
};

// Also while another program covers the game.
TEST_F(ShellTest, PausesBehindPanelsOfThePhone) {
    auto run = [](int frames) {
        for (int i = 0; i < frames; i++) world.Frame(0.1f);
    };
    // The phone addresses its messages to an object by name, so this one has to be called exactly
    // so.
    Ref<NativePluginEventHandler> messages = Object::Create("NativePluginEventHandler")->Add<NativePluginEventHandler>();
    Ref<Object> game = Object::Create("game");
    Ref<AudioSource> sound = game->Add<AudioSource>();
    sound->clip = Tone().Load("");
    sound->loop = true;
    sound->volume = 0.5f;
    sound->Play();
    Ref<Player> player = game->Add<Player>();
    std::vector<std::string> answers;
    NativeClass alert = plugin.Find("com.vordex.quillo.plugins.PluginAlertDialog");
    // Four ways to open a panel. The first two pass no callback, which is why just two answers are
    // expected at the end.
    const std::pair<const char*, std::function<void()>> panels[] = {
        {"exit", [] { QuibAndroid::ShowClosingAdvertisement(); }},
        {"gate", [] { QuibAndroid::ShowVerify(1, ""); }},
        {"alert", [&] { alert.Call("showAlertDialog", "a", "b", "c", "", ClickListener([&](int) { answers.push_back("alert"); })); }},
        {"store", [&] { NativeEntry::Ins().ShowAppStore("https://store/id123", [&] { answers.push_back("store"); }); }}};
    for (const auto& [name, open] : panels) {
        // A finger goes down before the panel opens and is never lifted, as happens when the panel
        // takes over the screen.
        input.Down(1, {10, 10});
        run(3);
        open();
        // Taken after opening, so that frames run before it do not count. From here until the
        // click, neither the steps nor the sound may move.
        int steps = player->steps;
        double heard = sound->Time();
        run(5);
        // Leaving and returning sends the game through pause and resume while the panel is still
        // open. The resume must not set the game going behind the panel.
        LeaveGame();
        ReturnToGame();
        run(5);
        EXPECT_EQ(player->steps, steps) << name;
        EXPECT_EQ(sound->Time(), heard) << name;
        EXPECT_EQ(clocks.scale, 0) << name;
        // The panel's button is found on the screen, and its click closes the panel.
        Find<Button>()->click.Raise();
        run(3);
        EXPECT_GT(player->steps, steps) << name;
        EXPECT_GT(sound->Time(), heard) << name;
        // The volume must be the one set at the start, neither muted nor changed by the nested
        // pauses.
        EXPECT_EQ(sound->Gain(), 0.5f) << name;
        EXPECT_EQ(clocks.scale, 1) << name;
        // The lift of the finger never reached the game, so the touch has to be dropped, or it
        // would stay down for good.
        EXPECT_TRUE(input.touches.empty()) << name;
    }
    // Closing a panel must bring back the scale found at opening, here 0, and not simply set 1.
    clocks.scale = 0;    // the game stands still by itself
    NativeEntry::Ins().ShowAppStore("123", nullptr);
    run(1);
    Find<Button>()->click.Raise();
    run(3);
    // Checks the scale and sets it back to 1 in one step, so that the rest of the test runs at
    // normal speed.
    EXPECT_EQ(std::exchange(clocks.scale, 1), 0);
    EXPECT_THAT(answers, ElementsAre("alert", "store"));
    EXPECT_THAT(plugin.calls, Contains("showAppStore 123"));
    // With no page there is nobody to close it, so time must not be stopped at all.
    phone.hasPlugin = false;    // no page opens
    NativeEntry::Ins().ShowAppStore("123", nullptr);
    run(1);
    EXPECT_EQ(clocks.scale, 1);
    phone.hasPlugin = true;
    messages->object->Destroy();
    game->Destroy();
    run(1);
}

TEST_F(ShellTest, ResumingRestoresSoundAndTimeScale) {
    auto run = [](int frames) {
        for (int i = 0; i < frames; i++) world.Frame(0.1f);
    };
    Ref<NativePluginEventHandler> messages = Object::Create("messages")->Add<NativePluginEventHandler>();
    // The sound fades in over one second, which lets the test see whether a pause holds or
    // restarts the fade.
    AudioPlayOptions options{.Key = "rising", .FadeOptions = AudioFadeOptions(1)};
    AudioRecord rising = AudioMaster::Create("music", std::make_shared<Tone>(), AudioPlayMode::Multiple).Play(options);
    Ref<AudioSource> quiet = Object::Create("quiet")->Add<AudioSource>();
    run(4);
    float reached = rising->Volume();
    // Four frames of 0.1 seconds bring the fade to about 0.4. The tolerance allows for one frame
    // more or less.
    EXPECT_NEAR(reached, 0.4f, 0.11f);
    for (float scale : {1.0f, 0.0f}) {    // 0: behind a dialog of the game's own
        clocks.scale = scale;
        // Paused twice on purpose: the second call finds the scale already at 0 and must not
        // remember that as the value to restore.
        messages->pause();
        messages->pause();
        run(3);    // the phone covers the game
        EXPECT_TRUE(rising->Mute());
        EXPECT_EQ(quiet->Gain(), 0);
        // A volume set during the pause must stay silent now but count after the resume: 0.8 in
        // the first round, 0.3 in the second.
        quiet->volume = 0.3f + scale / 2;    // meanwhile
        EXPECT_EQ(clocks.scale, 0);
        messages->resume();
        EXPECT_FALSE(rising->Mute());
        // The three frames under the pause must not have moved the fade on.
        EXPECT_EQ(rising->Volume(), reached);
        EXPECT_EQ(quiet->Gain(), 0.3f + scale / 2);
        EXPECT_EQ(clocks.scale, scale);
    }
    // A resume with no pause before it sets the scale to 1, although the last round left it at 0.
    messages->resume();
    EXPECT_EQ(clocks.scale, 1);
    // Another 0.8 seconds on top of the 0.4 reached before carry the fade past its end, so the
    // volume must be exactly 1.
    run(8);
    EXPECT_EQ(rising->Volume(), 1);
    AudioMaster::Destroy("music");
    quiet->object->Destroy();
    messages->object->Destroy();
    run(1);
}

// Sent as the phone sends them.
TEST_F(ShellTest, MessagesReachTheirListeners) {
    Ref<Object> messages = Object::Create("NativePluginEventHandler");
    messages->Add<NativePluginEventHandler>();
    std::vector<std::string> heard;
    Thing owner;
    // The events are static and outlast the test, so the listeners are registered under an owner.
    SpeechEval::onBegin.Add(&owner, [&] { heard.push_back("begin"); });
    SpeechEval::onEnd.Add(&owner, [&](int code, const std::string& text) { heard.push_back(std::to_string(code) + text); });
    QLNativeEvent::Ins()->VerifyCallback.Add(&owner, [&](const std::string& text) { heard.push_back("gate " + text); });
    plugin.Send("NativePluginEventHandler", "SOUNDEVALUATION_CALLBACK_ONBEGIN");
    // Three end messages: a good one gives 3 and its text, text that is not JSON gives 999 and the
    // default text, and a code that is no number gives 999 but keeps the text.
    plugin.Send("NativePluginEventHandler", "SOUNDEVALUATION_CALLBACK_ONEND", R"({"code": 3, "msg": "quiet"})");
    plugin.Send("NativePluginEventHandler", "SOUNDEVALUATION_CALLBACK_ONEND", "no JSON");
    plugin.Send("NativePluginEventHandler", "SOUNDEVALUATION_CALLBACK_ONEND", R"({"code": "?", "msg": "lost"})");
    // The listener hears 1 for the first answer and 0 for the second, the opposite of what is
    // sent.
    for (const char* answer : {"0", "1"}) plugin.Send("NativePluginEventHandler", "VERIFY_CALLBACK", answer);
    // Damaged messages are expected from the phone and must not count as faults of the game.
    int faults = engineLog.Faults();
    world.Frame(0.1f);
    world.Frame(0.1f);
    EXPECT_EQ(engineLog.Faults(), faults);
    EXPECT_THAT(heard, ElementsAre("begin", "3quiet", "999应用层返回错误的json信息", "999lost", "gate 1", "gate 0"));
    messages->Destroy();
    world.Frame(0.1f);
}

// Checks the arguments that reach the phone and that the label "age 4", which tells something
// about a child, stays out of the log.
TEST_F(ShellTest, SendsReportsAndNeverLogsTheirLabels) {
    using A = Analytics;
    A::Event("id", "age 4"), A::Event("id", "age 4", "won"), A::EventBegin("id", "age 4");
    // The plug-in's usual notes replace what follows the id by dots. The exchange also empties the
    // list for the next comparison.
    EXPECT_THAT(std::exchange(plugin.calls, {}), ElementsAre("sendEventUMeng id ...", "sendEventWithMap id ...", "onEventBegin id ..."));
    plugin.Provide("com.quillo.qlmodule.system.jni.PlatformSystem", std::make_shared<PlatformSystem>());    // notes calls with all arguments
    std::string log;
    // Gathers the whole log of the calls below, to be searched for the label at the end.
    int listener = engineLog.Listen([&](const LogLine& line) { log += line.text + "\n"; });
    int faults = engineLog.Faults();
    A::Event("id"), A::Event("id", "age 4"), A::Event("id", "age 4", "won");
    // Two attributes lead to two separate calls, one for each pair.
    A::Event("id", A::Attributes{{"age 4", "won"}, {"b", "c"}}, false, false), A::Event("id", true);
    A::EventBegin("id"), A::EventEnd("id", "label"), A::EventDuration("id", 1500), A::PageBegin("page"), A::PageEnd("page");
    // The amount 6 stays in front, but the last two arguments change places on the way to the
    // phone. The quotes within a value must be escaped in the JSON text.
    A::Pay(6, A::支付宝, 60), A::StartTrackMap("id", "age 4", "a \"b\"");
    A::ActivateView("map", "door"), A::ReSubmitActivateView(), A::ActivateView("map"), A::ReSubmitActivateView();
    EXPECT_THAT(std::exchange(plugin.calls, {}),
                ElementsAre("sendEventUMeng id", "sendEventUMeng id age 4 false", "sendEventWithMap id age 4 won false",
                            "sendEventWithMap id age 4 won false", "sendEventWithMap id b c false",
                            "sendEventUMeng B80BB7740288FDA1F201890375A60C8F", "onEventBegin id null null",
                            "onEventEnd id label null", "sendDurationUMeng id null 1500", "beginPage page", "endPage page",
                            "ugPay 6 60 2", R"(startTrackMap id {"age 4":"a \"b\""})", "viewActivating map door",
                            "viewActivating map", "viewActivating map"));
    // The others: a call that fits no method of the phone's is a fault.
    A::Event("id", A::Attributes{{"a", "b"}}, 3), A::EventWithDic("id", Data::Map{{"a", 1}}), A::Buy("cap", 1, 2.5f);
    A::Use("cap", 1, 2), A::StartLevel("1"), A::FinishLevel("1"), A::FailLevel("1"), A::SetUserLevel(1), A::Bonus(1, Source2);
    A::Bonus("cap", 1, 2, Source3), A::onEvent4Zephra("a"), A::onEvent4Zephra("a", "b", "c", "d"), A::StartTrack("a", "b");
    A::StartEvent("a"), A::EndEvent("a"), A::StartTrackMap("a", "b", "c", "d");
    // The listener writes to a local string, so it must be removed before the test ends.
    engineLog.StopListening(listener);
    EXPECT_EQ(engineLog.Faults(), faults) << log;
    EXPECT_EQ(log.find("age 4"), std::string::npos) << log;
}

// Of the three entries logged, the exception that was dealt with is not reported. The two faults
// go out in separate seconds, even though they are alike.
TEST_F(ShellTest, ReportsOneFaultASecond) {
    Ref<Object> reporter = Object::Create("reporter");
    reporter->Add<QLCrashReportScript>();
    engineLog.Exception(InvalidOperationException("dealt with"));
    for (int i = 0; i < 2; i++) engineLog.Fault("oops", InvalidOperationException("oops"));
    auto reports = [] { return std::ranges::count(plugin.calls, "analysis/caughtu3dError"); };
    // The count runs on from round to round: one report after the first second, the other after
    // the next, and then no more.
    for (int expected : {1, 2, 2}) {
        for (int i = 0; i < 10; i++) world.Frame(0.1f);
        // Ten frames of 0.1 make one second only up to rounding, so a short extra frame steps
        // clearly past it.
        world.Frame(0.02f);
        EXPECT_EQ(reports(), expected);
    }
    reporter->Destroy();
    world.Frame(0.02f);
}

// Notes when the module's own handler runs, so that a test can see whether it comes after the
// extra handlers or is skipped.
class Back : public QuibEscapeModuleBase {
public:
    std::vector<std::string> heard;

protected:
    void OnEscapeClick() override { heard.push_back("module"); }
};

TEST_F(ShellTest, NewestBackKeyHandlerRunsFirstAndMayConsumeThePress) {
    Ref<Back> back = Object::Create("back")->Add<Back>();
    back->IsActive = true;
    Thing first, second;
    // This owner dies right after its handler is added. The handler must then be passed over
    // without touching the dead owner.
    auto gone = std::make_unique<Thing>();
    // Presses and releases the key, each with a frame of its own, and returns what was heard while
    // emptying the list for the next press.
    auto press = [&] {
        input.Key("escape", true);
        world.Frame(0.02f);
        input.Key("escape", false);
        world.Frame(0.02f);
        return std::exchange(back->heard, {});
    };
    back->AddExtraEscape(&first, [&] { back->heard.push_back("first"); });
    back->AddExtraEscape(gone.get(), [&] { back->heard.push_back("gone"); });
    gone = nullptr;
    EXPECT_THAT(press(), ElementsAre("first", "module"));
    // Returning true ends the press here, so neither the older handler nor the module hears it.
    // The handler also removes itself while it runs, which the walk through the handlers has to
    // survive.
    back->AddExtraEscapeWithInterupt(&second, [&] {
        back->heard.push_back("second");
        back->RemoveExtraEscape(&second);
        return true;
    });
    EXPECT_THAT(press(), ElementsAre("second"));
    EXPECT_THAT(press(), ElementsAre("first", "module"));
    // One owner may have several handlers. The returned value names this one, so that it can be
    // removed without the older one.
    auto again = back->AddExtraEscape(&first, [&] { back->heard.push_back("again"); });
    EXPECT_THAT(press(), ElementsAre("again", "first", "module"));
    back->RemoveExtraEscape(&first, again);
    // Runs first, as the newest, and removes a handler whose turn in the same press is still to
    // come.
    back->AddExtraEscape(&second, [&] { back->RemoveExtraEscape(&first); });
    EXPECT_THAT(press(), ElementsAre("module"));    // what is removed is not asked any more
    back->object->Destroy();
}

// The notice must go away in three situations: by its own timer, when it is destroyed early as at
// the end of a scene, and when the object that opened it is gone. None of them may cause a fault.
TEST_F(ShellTest, BackKeyNoticeClosesByItself) {
    Ref<QuibEscapeEmpty> back = Object::Create("back")->Add<QuibEscapeEmpty>();
    back->IsActive = true;
    int faults = engineLog.Faults();
    for (bool sceneEnds : {false, true}) {
        input.Key("escape", true);
        world.Frame(0.1f);
        input.Key("escape", false);
        ASSERT_TRUE(Find("[QuibEscapeWarning]"));
        if (sceneEnds) Find("[QuibEscapeWarning]")->Destroy();
        // Steps 3.2 seconds. In the round where the notice is already destroyed, this is the time
        // in which a leftover timer would reach for it.
        for (int i = 0; i < 32; i++) world.Frame(0.1f);
        EXPECT_FALSE(Find("[QuibEscapeWarning]"));
    }
    input.Key("escape", true);
    world.Frame(0.1f);
    input.Key("escape", false);
    back->object->Destroy();
    for (int i = 0; i < 32; i++) world.Frame(0.1f);
    EXPECT_FALSE(Find("[QuibEscapeWarning]"));
    EXPECT_EQ(engineLog.Faults(), faults);
}

TEST_F(ShellTest, RequestsRefusedPermissions) {
    using P = PermissionStrings;
    phone.refused = {P::CAMERA, P::RECORD_AUDIO};
    // Presses one button of the question, if there is one, and returns the number of buttons seen.
    // So 2 means that a question was shown and 0 that nothing was asked.
    auto answer = [](size_t button) {
        world.Frame(0.1f);
        auto buttons = FindAll<Button>();
        if (buttons.size() == 2) buttons[button]->click.Raise();
        world.Frame(0.1f);
        return buttons.size();
    };
    NativeEntry::RequestRecordPermission();
    EXPECT_EQ(answer(0), 2u);
    // The first button declines, so the permission is still refused.
    EXPECT_FALSE(QuibAndroidExpand::HasRecordPermissionAuthorization());
    int given = 0;
    // Storage is not among the refused permissions and raises no question, which leaves two. The
    // sum must be exactly 1: a second callback would make it 2, a refusal 100.
    phone.AskFor({P::EXTERNAL_STORAGE, P::CAMERA, P::RECORD_AUDIO}, [&](bool all) { given += all ? 1 : 100; });
    EXPECT_EQ(answer(1), 2u);
    EXPECT_EQ(answer(1), 2u);
    EXPECT_EQ(given, 1);
    EXPECT_TRUE(QuibAndroidExpand::HasRecordPermissionAuthorization());
    NativeEntry::RequestRecordPermission();
    EXPECT_EQ(answer(0), 0u);    // nobody is asked again
}

TEST_F(ShellTest, InstallersLieInTheGamesFolderIfTheCardIsRefused) {
    phone.refused = {PermissionStrings::EXTERNAL_STORAGE};
    std::string path;
    // The path is filled in although no such installer has been stored, so the result of the call
    // does not matter here.
    NativeEntry::IsApkExists("com.quillo.cakes", path);
    EXPECT_EQ(path, phone.DataFolder() + "/apks/com.quillo.cakes.apk");
}

TEST_F(ShellTest, ReadsTheAdvertisementsThatThePluginKeeps) {
    struct Case {
        const char* answer;
        ADType place;
        std::vector<std::string> ids;
    };
    // The second entry has both spellings of the id, and adId wins over adID. The third has an
    // unknown key with a list in it, which must not spoil the reading.
    const char* several = R"([{"adID":"1","mediaType":"3"},{"adID":"2","adId":"two","mediaType":"2"},{"adID":"3","new":[1]}])";
    // WELCOME takes all entries, while STARTUP picks the one with mediaType 2. A single object is
    // accepted in place of a list, and empty or broken text gives no entries instead of an
    // exception.
    for (const Case& c : {Case{several, ADType::WELCOME, {"1", "two", "3"}}, Case{several, ADType::STARTUP, {"two"}},
                          Case{R"([{"adID":"1"}])", ADType::STARTUP, {""}}, Case{R"({"adID":7})", ADType::STARTUP, {"7"}},
                          Case{"[]", ADType::STARTUP, {}}, Case{"", ADType::MV, {}}, Case{"no JSON", ADType::MV, {}},
                          Case{R"([{"adID")", ADType::MV, {}}}) {
        phone.answers["getADData"] = c.answer;
        std::vector<std::string> ids;
        for (const QuibAdvertismentData& data : NativeEntry::GetAdvertisementData(c.place)) ids.push_back(data.AdID());
        EXPECT_EQ(ids, c.ids) << c.answer;
    }
    plugin.Provide("com.quillo.qlmodule.system.jni.PlatformSystem", std::make_shared<Sieve>());    // has no advertisements
    EXPECT_TRUE(NativeEntry::GetAdvertisementData(ADType::MV).empty());
}

// The editor has no plug-in: calls send the messages themselves.
TEST_F(ShellTest, EditorUsesSettingsInsteadOfThePhone) {
    Ref<NativePluginEventHandler> messages = Object::Create("NativePluginEventHandler")->Add<NativePluginEventHandler>();
    std::string told;
    messages->OnQuilloUpdate.Add(messages.Get(), [&](const std::string& text) { told = text; });
    phone.inEditor = true;
    // In the editor the key chain is kept in the application's settings, so the value can be read
    // there directly.
    KeyChainPrefs::SetKeyChain("a", "b");
    EXPECT_EQ(AppSettings::Current().GetString("a"), "b");
    EXPECT_EQ(KeyChainPrefs::GetKeyChain("a"), "b");
    KeyChainPrefs::DeleteKeyChain("a");
    EXPECT_EQ(KeyChainPrefs::GetKeyChain("a"), "");
    QuibAndroid::LaunchQuilloUpdate();
    EXPECT_EQ(told, "(null)");
    // Leaves the editor mode before the check, which shows that none of the calls above went to
    // the plug-in.
    phone.inEditor = false;
    EXPECT_TRUE(plugin.calls.empty());
    messages->object->Destroy();
    world.Frame(0.1f);
}

TEST(NativeEntryTest, ReadsSizes) {
    // 1.5 GB is 1.5 * 1024 * 1024 = 1572864. 2 TB gives 2147483648, one more than a signed 32-bit
    // number holds. Sizes in KB count as 0, and text without a size gives an empty string.
    for (auto [text, kilobytes] : {std::pair("1.5 GB", "1572864"), {"512 MB total", "524288"}, {"2 TB", "2147483648"}, {"12 KB", "0"}, {"none", ""}})
        EXPECT_EQ(NativeEntry::GetSpaceInKb(text), kilobytes) << text;
}

TEST(PListTest, ReadsWhatItWrites) {
    PList list;
    // The line breaks between the elements must be ignored, but the two blanks within a string are
    // its value and must be kept.
    std::istringstream text(R"(<?xml version="1.0"?><!DOCTYPE plist SYSTEM "x"><plist version="1.0"><dict>
        <key>a</key><string>1 &lt; 2 &amp; 3</string><key>n</key><dict><key>i</key><integer>-4</integer></dict>
        <key>l</key><array><true/><real>1.5</real></array><key>s</key><string>  </string></dict></plist>)");
    list.Load(text);
    std::string file = testing::TempDir() + "shell.plist";
    // The values are checked after a second reading, so a mistake in either direction shows.
    list.Save(file);
    PList again;
    again.Load(file);
    EXPECT_EQ(again.GetValue<std::string>("a"), "1 < 2 & 3");
    // A slash in the key leads into the inner dictionary.
    EXPECT_EQ(again.GetValue<int>("n/i"), -4);
    EXPECT_EQ(again.GetValue<std::string>("n/i"), "-4");
    EXPECT_EQ(again.GetValue<std::string>("s"), "  ");
    EXPECT_EQ(std::get<float>(again.GetValue<PList::Array>("l").at(1)), 1.5f);
    // In order: empty text, no dictionary, a key without a value, an unknown kind of value, and
    // 4294967297, which is 2^32 + 1 and would wrap to 1 in 32 bits.
    for (const char* broken : {"", "<plist/>", "<plist><dict><key>a</key></dict></plist>",
                               "<plist><dict><key>a</key><data>x</data></dict></plist>",
                               "<plist><dict><key>a</key><integer>4294967297</integer></dict></plist>"})
        EXPECT_ANY_THROW(again.Load(std::vector<uint8_t>(broken, broken + strlen(broken)))) << broken;
}

}  // namespace
