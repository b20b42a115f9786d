#include "device/PlatformSystem.h"

#include <fmt/format.h>

#include <cmath>
#include <filesystem>

#include "base/Error.h"
#include "base/Files.h"
#include "base/Log.h"
#include "device/Listeners.h"
#include "device/NativePanel.h"
#include "device/Phone.h"
#include "device/PhoneWords.h"
#include "device/Plugin.h"
#include "view/Camera.h"
#include "world/World.h"

namespace engine {
namespace {

// Returns the file for a path that the game gives. Throws if the path leads out of the folder.
std::string Within(const std::string& folder, const std::string& path) {
    std::string file = FileWithin(folder, path);
    if (file.empty()) throw IOException("the path leads out of the application's folder: " + path);
    return file;
}

std::vector<uint8_t> Bytes(const std::string& file) {
    std::string bytes = ReadFile(file);
    return {bytes.begin(), bytes.end()};
}

void RefuseToShare(int platform, const ShareListener& listener) {
    if (listener) plugin.RunOnUiThread([=] { listener(platform, 0, PhoneWords().noApp); });
}

float Inches() { return std::hypot(float(screen.width), float(screen.height)) / std::max(screen.dpi, 1.0f); }
std::string Gigabytes(uintmax_t bytes) { return fmt::format("{:.2f} GB", double(bytes) / (1 << 30)); }

}  // namespace

// --- What it shows ---

// Sent after the last dialog has closed. The message of the app store's page resumes the game, too.
static const char* resumeMessage = "resume";

// The first scene shows the splash itself, so the plug-in's splash ends at once.
void PlatformSystem::startSplash() { plugin.Send(MessageObject, "END_SPLASH"); }

void PlatformSystem::showExitGameDialog() {
    if (NativePanel::IsAsking()) return;
    const Words& words = PhoneWords();
    Ref<NativePanel> question = NativePanel::Ask(words.leave, {words.no, words.yes}, [](int answer) {
        if (answer == 1) world.Quit();
    });
    question->Show("leave/tavik", {"leave/play", "leave/door"});
    question->CloseBeside();    // a child who pressed the key by accident just plays on
}

void PlatformSystem::showVerify(int, std::string) {
    bool odd = clocks.milliseconds % 2;    // varies which answer is right
    int factor = 6 + int(clocks.milliseconds / 1000 % 4), right = factor * 7, wrong = right + (odd ? 2 : -2);
    std::string first = std::to_string(odd ? right : wrong), second = std::to_string(odd ? wrong : right);
    NativePanel::Ask(fmt::format("{} × 7 = ?", factor), {first, second}, [odd](int answer) {
        plugin.Send(MessageObject, "VERIFY_CALLBACK", (answer == 0) == odd ? "1" : "0");
    });
}

void PlatformSystem::showAppStore(std::string) {
    const Words& words = PhoneWords();
    NativePanel::Ask(words.noApp, {words.no}, [](int) { resumeMessage = "productViewControllerDidFinish"; });
}

// --- Files ---

bool PlatformSystem::checkFileInFilesDir(std::string path) {
    return std::filesystem::exists(Within(phone.FilesFolder(), path));
}
std::vector<uint8_t> PlatformSystem::readFromFilesDir(std::string path) { return Bytes(Within(phone.FilesFolder(), path)); }
void PlatformSystem::writeToFilesDir(std::string path, std::vector<uint8_t> bytes) {
    bool written = WriteFile(Within(phone.FilesFolder(), path), std::string(bytes.begin(), bytes.end()));
    if (!written) throw IOException("cannot write " + path);
}
bool PlatformSystem::checkFileInSdcardDir(std::string path) {
    return std::filesystem::exists(Within(phone.DataFolder(), path));
}
std::vector<uint8_t> PlatformSystem::readFromSdcardDir(std::string path) { return Bytes(Within(phone.DataFolder(), path)); }
std::vector<uint8_t> PlatformSystem::readFromAssets(std::string path) {
    std::string file = Within(phone.AssetsFolder(), path);
    return std::filesystem::is_regular_file(file) ? Bytes(file) : std::vector<uint8_t>();
}

// --- The table of its methods ---

namespace {

// Adds methods with these arguments that do nothing and return an empty text, 0 or false.
template <class Result, class... Arguments, class T> void Idle(Type<T>& type, std::initializer_list<const char*> names) {
    for (const char* name : names) type.template Method<+[](Arguments...) { return Result(); }>(name);
}

}  // namespace

void PlatformSystem::Describe(Type<PlatformSystem>& type) {
    using T = std::string;
    using P = PlatformSystem;
    type.Method<&P::openProtocol>("openProtocol");
    type.Method<&P::getStringForKey>("getStringForKey");
    type.Method<&P::startSplash>("startSplash");
    type.Method<&P::showExitGameDialog>("showExitGameDialog");
    type.Method<&P::showVerify>("showVerify");
    type.Method<&P::showAppStore>("showAppStore");
    type.Method<&P::checkFileInFilesDir>("checkFileInFilesDir");
    type.Method<&P::readFromFilesDir>("readFromFilesDir");
    type.Method<&P::writeToFilesDir>("writeToFilesDir");
    type.Method<&P::checkFileInSdcardDir>("checkFileInSdcardDir");
    type.Method<&P::readFromSdcardDir>("readFromSdcardDir");
    type.Method<&P::readFromAssets>("readFromAssets");
    Idle<std::vector<uint8_t>, T>(type, {"readForApkExpansion"});    // there are no expansion files
    type.Method<+[](T text) { NativePanel::Toast(text); }>("showToast");

    // The phone, but nothing that identifies it.
    type.Method<+[] { return phone.language; }>("getLanguage");
    type.Method<+[] { return Inches(); }>("getScreenSizeOfDevice");
    type.Method<+[] { return phone.DataFolder(); }>("getSDCardPath");
    type.Method<+[] { return Gigabytes(std::filesystem::space(phone.DataFolder()).capacity); }>("getSDTotalSize");
    type.Method<+[] { return Gigabytes(std::filesystem::space(phone.DataFolder()).available); }>("getSDAvailableSize");
    type.Method<+[] { return phone.Allows("android.permission.WRITE_EXTERNAL_STORAGE"); }>("getSDCardPermission");
    type.Method<+[] { return T("4"); }>("getAppAge");    // the app's age group, not the child's age
    Idle<T>(type, {"getDeviceModel", "getAndroidID", "getAge4Umeng", "getBoxChannelData"});

    // Other apps, and newer versions of this one.
    Idle<bool>(type, {"checkDownloadMarket", "isUpdate"});
    Idle<bool, T>(type, {"existsApk"});
    Idle<void, T, T, T, bool>(type, {"dlApk"});
    Idle<T, T, T>(type, {"getApkDlProgress"});
    Idle<void, bool>(type, {"selfUpdate"});
    type.Method<+[] { plugin.Send(MessageObject, "QUILLOUPDATE_CALLBACK"); }>("launchQuilloUpdate");
    type.Method<+[](T, int, UpdateListener listener) {
        if (listener) plugin.RunOnUiThread([listener] { listener(""); });
    }>("getUpdateInfo");
    type.Method<+[](T, T, T, T, int platform, ShareListener listener) { RefuseToShare(platform, listener); }>("directShare");
    type.Method<+[](std::vector<int> platforms, T, T, T, T, ShareListener listener) {
        RefuseToShare(platforms.empty() ? 0 : platforms[0], listener);
    }>("openShareWithImagePath");
    Idle<void, int, T, T, T, T, int, int>(type, {"shareOne"});

    // The plug-in's own screens: there are none.
    Idle<void>(type, {"intoGame", "initHomePage", "goBackToHomePage", "showNative", "removeAd", "openLocalBox", "joinQQGroup",
                      "showRest", "showParentCenter", "requestParentCenterAd", "accountSignIn", "accountSignOut"});
    Idle<void, T>(type, {"requestAdList", "handleLocalData", "playLocalVideo", "playBoxMovie", "giveMePraise"});
    Idle<void, int>(type, {"addAd"});
    Idle<void, T, int>(type, {"openWebNavigator"});
    Idle<void, T, T, T>(type, {"writeShowTime"});
    Idle<void, T, T, T, T, T>(type, {"playVideoList"});
    Idle<bool>(type, {"isOpenLocalBox", "showNative4Ly"});
    Idle<T, T>(type, {"getADData", "getDefaultData", "getShowTime"});
    type.Method<+[] { return plugin.Send(MessageObject, "CLOSE_UPDATEBABYINFODIALOG_CALLBACK"), T("1"); }>(
        "showUpdateBabyInfoDialog");

    // Reports are not sent.
    Idle<void, T>(type, {"sendEventUMeng", "beginPage", "endPage", "ugStartLevel", "ugFinishLevel", "ugFailLevel",
                         "recordEvent", "startEvent", "endEvent", "viewActivating"});
    Idle<void, T, T>(type, {"sendEventUMengWithJson", "recordEvent", "startTrack", "startTrackMap", "startEvent",
                            "viewActivating"});
    Idle<void, T, T, T>(type, {"onEventBegin", "onEventEnd", "recordEvent", "startTrack", "startTrackMap", "startEvent"});
    Idle<void, T, T, T, T>(type, {"recordEvent"});
    Idle<void, T, T, bool>(type, {"sendEventUMeng"});
    Idle<void, T, T, T, bool>(type, {"sendEventWithMap"});
    Idle<void, T, std::map<T, T>, int>(type, {"sendEventUMeng"});
    Idle<void, T, T, int>(type, {"sendDurationUMeng", "addGameLog"});
    Idle<void, T, std::function<void()>>(type, {"addLogFunction"});
    Idle<void, float, float, int>(type, {"ugPay"});
    Idle<void, T, int, float>(type, {"ugBuy", "ugUse"});
    Idle<void, int>(type, {"ugSetPlayerLevel"});
    Idle<void, float, int>(type, {"ugBonus"});
    Idle<void, T, int, float, int>(type, {"ugBonus"});
}

namespace {

// The plug-in's methods for other apps. It opens none.
struct PluginSystem {
    static void Describe(Type<PluginSystem>& type) {
        using T = std::string;
        type.Method<+[](T package) { return phone.apps.contains(package); }>("isAppInstalled");
        Idle<void, T>(type, {"launchApp", "uninstallApp", "launchMarket", "launchSamsungMarket"});
        type.Method<+[] { return phone.Allows("android.permission.RECORD_AUDIO"); }>("HasRecordPermission");
        type.Method<+[](T text, int) { NativePanel::Toast(text); }>("makeText");
    }
};

struct PluginAlertDialog {
    static void Describe(Type<PluginAlertDialog>& type) {
        using T = std::string;
        type.Method<+[](T title, T message, T ok, T cancel, ClickListener listener) {
            std::vector<T> buttons{ok};
            if (!cancel.empty()) buttons.push_back(cancel);
            NativePanel::Ask(title.empty() ? message : "<b>" + title + "</b>\n" + message, buttons, [listener](int index) {
                if (listener) listener(index);
            });
        }>("showAlertDialog");
    }
};

// The running application. Methods that would open other screens of the phone do nothing.
struct ApplicationActivity {
    static void Describe(Type<ApplicationActivity>& type) {
        type.Method<+[] { world.Quit(); }>("onBackPressed");
        Idle<void, std::string>(type, {"startActivity"});
        Idle<void, std::string, int>(type, {"startActivityForResult"});
        type.Method<+[](std::string permission) { return phone.Allows(permission) ? 0 : -1; }>("checkSelfPermission");
        type.Method<+[](std::vector<std::string> permissions, int) { phone.AskFor(permissions); }>("requestPermissions");
    }
};

}  // namespace

PlatformSystem& ProvidePlatformSystem() {
    auto system = std::make_shared<PlatformSystem>();
    std::map<std::string, size_t> told{{"openProtocol", 0}, {"writeToFilesDir", 1}};
    for (const char* report : {"sendEventUMeng", "sendEventWithMap", "sendEventUMengWithJson", "onEventBegin", "onEventEnd",
                               "sendDurationUMeng", "recordEvent", "startTrack", "startTrackMap", "startEvent"})
        told[report] = 1;    // only the event's name: its label may be private
    plugin.Provide("com.quillo.qlmodule.system.jni.PlatformSystem", system, told);
    plugin.Provide("com.vordex.quillo.plugins.PluginSystem", std::make_shared<PluginSystem>());
    plugin.Provide("com.vordex.quillo.plugins.PluginAlertDialog", std::make_shared<PluginAlertDialog>());
    plugin.Provide("android.app.Activity", std::make_shared<ApplicationActivity>());
    // Notifies the game once when a dialog or another program covers it. In the background no frames run, so "pause" and
    // "resume" both arrive in the first frame after the return.
    auto tellPause = [](bool paused) {
        plugin.Send(MessageObject, paused ? "pause" : std::exchange(resumeMessage, "resume"));
        plugin.Send("BgMusicControl", "OnNativePause", paused);
    };
    static Thing side;
    world.onPause.Remove(&side);
    world.onPause.Add(&side, [=](bool paused) {
        if (!NativePanel::IsAsking()) tellPause(paused);
    });
    NativePanel::onAsking = tellPause;
    return *system;
}

}  // namespace engine
