/*
 * Carries out the plug-in calls that need more than a plain wrapper: fallback values, parsing of
 * text answers, and substitute answers in the editor. CallStatic looks up the plug-in's class anew
 * for each call and returns an empty value if there is none. The key chain and the free storage
 * size are requested through OpenProtocol instead, by path and with JSON answers.
 * QuibAndroidExpand talks to a second plug-in class and, for permissions and the UI thread, to the
 * Android activity.
 */
#include "bridge/QuibAndroid.h"

#include <algorithm>
#include <climits>

#include "base/Text.h"
#include "bridge/AndroidStrings.h"
#include "bridge/OpenProtocol.h"
#include "view/Camera.h"
#include "world/Scene.h"

namespace quillo {

// Off Android the empty class makes CallStatic return Result() without a call. GetStringForKey and
// GetSDCardQuilloPath test for it themselves, because they need a different fallback.
NativeClass QuibAndroid::platformSystemClass() {
    if (!BasicEntry::IsAndroidPlatform()) return {};
    return plugin.Find("com.quillo.qlmodule.system.jni.PlatformSystem");
}

void QuibAndroid::ShowToast(const std::string& str) {
    ULog::Info("TOAST: " + str);
    CallStatic("showToast", str);
}

void QuibAndroid::SetKeyChain(const std::string& key, const std::string& value) {
    quillo::OpenProtocol::Invoke("base/setKeyChain", Data::Map{{"key", key}, {"value", value}});
}
std::string QuibAndroid::GetKeyChain(const std::string& key) {
    // Logs the key alone: the value can be the child's name or birthday.
    ULog::Error("GetKeyChain:" + key);
    return quillo::OpenProtocol::InvokeDirectly("base/getKeyChain", Data::Map{{"key", key}}).AsString();
}
bool QuibAndroid::DeleteKeyChain(const std::string& key) {
    ULog::Error("DeleteKeyChain:" + key);
    return quillo::OpenProtocol::Invoke("base/deleteKeyChain", Data::Map{{"key", key}});
}

// Without a plug-in a switch is off. Otherwise "0" stays "0", and an empty answer means "1", or
// "2" for welcome_re_state. Other texts are reduced to "1", except for welcome_re_state, which
// passes them on: "5" gives "1" for banner but "5" for welcome_re_state.
std::string QuibAndroid::GetStringForKey(const std::string& key) {
    if (platformSystemClass().IsMissing()) return "0";
    std::string answer;
    try {
        // If this throws, `answer` stays empty and takes the same defaults as an empty answer.
        answer = CallStatic<std::string>("getStringForKey", key);
    } catch (const std::exception&) {
        ULog::Info("GetStringForKey is Error : " + key);
    }
    bool raw = key == "welcome_re_state";    // has more than two states
    if (answer.empty() && raw) return "2";
    if (answer.empty()) return ULog::Info("获取到的广告开关的key值为空，安卓默认为开启所以返回1"), "1";
    if (answer == "0") return "0";
    if (raw) ULog::Info("welcome_re_state0：" + answer);
    return raw ? answer : "1";
}

void QuibAndroid::ShowAdView(int layout) {
    if (BasicEntryInternalExt::Channel() == QuibChannel::A018 || BasicEntryInternalExt::IsChineseInternational()) return;
    try {
        CallStatic("addAd", layout);
    } catch (const std::exception& exception) {
        ULog::Exception(exception);
    }
}

void QuibAndroid::ShowClosingAdvertisement() {
    ULog::Info("showExitGameDialog");
    CallStatic("showExitGameDialog");
}

int QuibAndroid::GetAppAge() {
    if (phone.inEditor) return 5;
    std::string text = CallStatic<std::string>("getAppAge");
    int64_t age = 0;
    // The comparison refuses numbers that don't fit an int. Without it 4294967299, which is 2^32 +
    // 3, would turn into age 3 instead of 0.
    if (!ParseNumber(text, age) || age != int(age)) age = 0;
    ULog::Info("GetAppAge:" + text + ", result: " + std::to_string(age));
    return int(age);
}

namespace {

// In the editor, sends the message that the plug-in would send later.
void AnswerInEditor(const char* message) {
    // Does nothing if there is no object of this name to receive the message.
    if (Ref<Object> messages = Find("NativePluginEventHandler")) CallAll(*messages, message, "(null)");
}

}  // namespace

void QuibAndroid::LaunchQuilloUpdate() {
    if (!phone.inEditor) return CallStatic("launchQuilloUpdate");
    ULog::Info("展示强制更新");
    AnswerInEditor("QUILLOUPDATE_CALLBACK");
}
std::string QuibAndroid::ShowUpdateBabyInfoDialog() {
    if (!phone.inEditor) return CallStatic<std::string>("showUpdateBabyInfoDialog");
    ULog::Info("首页显示宝宝信息修改弹窗");
    AnswerInEditor("CLOSE_UPDATEBABYINFODIALOG_CALLBACK");
    return "1";
}

void QuibAndroid::Try(const char* method, const std::string& argument) {
    try {
        CallStatic(method, argument);
    } catch (const std::exception& exception) {
        ULog::Exception(exception);
    }
}

void QuibAndroid::PlayVideoList(const std::string& urlList, const std::string& iqyId) {
    RequestAdList(16);
    CallStatic("playVideoList", urlList, iqyId, "", "res/back.png", "");
}

std::string QuibAndroid::GetAdvertisementData(int type) {
    return BasicEntryInternalExt::IsChineseInternational() ? "" : CallStatic<std::string>("getADData", std::to_string(type));
}

int QuibAndroid::GetSDCardAvailableSizeInMB() {
    if (phone.inEditor) return 1048576;
    Data bytes = quillo::OpenProtocol::InvokeDirectly("util/getSDAvailableSizeByte").Raw();
    // A failed request gives null, which isn't an integer and so ends here as -1.
    if (!bytes.IsInteger()) return -1;
    ULog::Info("obj.to<long>" + std::to_string(bytes.Integer()));
    // Divides before converting to int, because a byte count of 2 GB or more doesn't fit an int.
    return int(bytes.Integer() / 1048576);
}

int QuibAndroid::GetSDTotalSizeInMB() {
    if (phone.inEditor) return 51200;
    std::string text = GetSDTotalSize();    // "29.12 GB"
    double size = 0;
    // Cuts off the last three characters, the space and the unit. The length test keeps the
    // subtraction from wrapping below zero and leaves at least one character to parse.
    if (text.size() > 3 && ParseNumber(std::string_view(text).substr(0, text.size() - 3), size)) {
        // One TB counts as 1000 GB, but one GB as 1024 MB: "2 TB" gives 2048000, and "29.12 GB"
        // gives 29818, rounded down.
        if (text.ends_with("TB")) size *= 1000;
        bool known = text.ends_with("GB") || text.ends_with("TB");
        // The upper bound keeps size * 1024 within an int. NaN fails size >= 0, so it never
        // reaches the conversion.
        if (known && size >= 0 && size < INT_MAX / 1024) return int(size * 1024);
    }
    ULog::Error("无法解析SD卡总大小字符串：" + text);
    // The free space is the best remaining estimate, and is itself -1 if unknown.
    return GetSDCardAvailableSizeInMB();
}

std::string QuibAndroid::GetSDCardQuilloPath() {
    // The plug-in's own permission check runs only after the plug-in was found and Android hasn't
    // denied access. If one of the three fails, the game's own folder is used.
    bool allowed = !platformSystemClass().IsMissing() && QuibAndroidExpand::CheckExternalStoragePermission() != -1;
    if (!allowed || !GetSDCardPermission()) return phone.DataFolder();
    return CallStatic<std::string>("getSDCardPath") + "/com.vordex.quillo/";
}
std::string QuibAndroid::GetSDCardPath() {
    if (QuibAndroidExpand::CheckExternalStoragePermission() == -1) return phone.DataFolder();
    return CallStatic<std::string>("getSDCardPath");
}

// --- Further apps ---

NativeClass QuibAndroidExpand::_pluginSystem() {
    return BasicEntry::IsAndroidPlatform() ? plugin.Find("com.vordex.quillo.plugins.PluginSystem") : NativeClass();
}
bool QuibAndroidExpand::IsAppInstalled(const std::string& packageName) {
    // The app itself counts as installed even when there is no plug-in to ask.
    if (packageName == BasicEntry::Identifier()) return true;
    NativeClass system = _pluginSystem();
    return !system.IsMissing() && system.Call<bool>("isAppInstalled", packageName);
}
void QuibAndroidExpand::LaunchMarket(const std::string& id) {
    ULog::Info("LaunchMarket " + id);
    Call("launchMarket", id);
}
void QuibAndroidExpand::MakeText(const std::string& text, int duration) {
    // Captures by copy, because the lambda may run after the caller's `text` is gone.
    Activity::RunOnUiThread([=] { Call("makeText", text, duration); });
}
int QuibAndroidExpand::CheckExternalStoragePermission() {
    return Activity::CheckSelfPermission(PermissionStrings::EXTERNAL_STORAGE);
}
bool QuibAndroidExpand::HasRecordPermissionAuthorization() {
    NativeClass system = _pluginSystem();
    // Without this plug-in class nothing can be asked, and recording counts as permitted.
    return system.IsMissing() || system.Call<bool>("HasRecordPermission");
}
bool QuibAndroidExpand::IsFullScreenSize() {
    // Sorting the two sides makes the result the same in portrait and landscape. 2280 by 1080
    // gives 2.11, so true; 1920 by 1080 gives 1.78, so false.
    auto [low, high] = std::minmax(screen.width, screen.height);
    return float(high) / float(low) >= 1.9f;
}

}  // namespace quillo
