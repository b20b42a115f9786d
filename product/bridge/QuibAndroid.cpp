#include "bridge/QuibAndroid.h"

#include <algorithm>

#include "base/Text.h"
#include "bridge/OpenProtocol.h"
#include "device/Phone.h"
#include "view/Camera.h"

namespace quillo {

NativeClass QuibAndroid::platformSystemClass() {
    if (!BasicEntry::IsAndroidPlatform()) return {};
    return plugin.Find("com.quillo.qlmodule.system.jni.PlatformSystem");
}
bool QuibAndroid::phoneIsEditor() { return phone.inEditor; }

std::string QuibAndroid::OpenProtocol(const std::string& request) { return CallStatic<std::string>("openProtocol", request); }

void QuibAndroid::ShowToast(const std::string& str) {
    ULog::Info("TOAST: " + str);
    CallStatic("showToast", str);
}

void QuibAndroid::SetKeyChain(const std::string& key, const std::string& value) {
    quillo::OpenProtocol::Invoke("base/setKeyChain", Data::Map{{"key", key}, {"value", value}});
}
std::string QuibAndroid::GetKeyChain(const std::string& key) {
    return quillo::OpenProtocol::InvokeDirectly("base/getKeyChain", Data::Map{{"key", key}}).Text();
}
bool QuibAndroid::DeleteKeyChain(const std::string& key) {
    return quillo::OpenProtocol::Invoke("base/deleteKeyChain", Data::Map{{"key", key}});
}

std::string QuibAndroid::GetStringForKey(const std::string& key) {
    if (platformSystemClass().IsMissing()) return "0";
    std::string answer;
    try {
        answer = CallStatic<std::string>("getStringForKey", key);
    } catch (const std::exception&) {
        ULog::Info("GetStringForKey is Error : " + key);
    }
    bool raw = key == "welcome_re_state";    // has more than two states
    if (answer.empty()) return raw ? "2" : "1";
    return raw || answer == "0" ? answer : "1";
}

void QuibAndroid::ShowAdView(int layout) {
    if (BasicEntryInternalExt::Channel() == QuibChannel::A018 || BasicEntryInternalExt::IsChineseInternational()) return;
    try {
        CallStatic("addAd", layout);
    } catch (const std::exception& exception) {
        ULog::Exception(exception);
    }
}
void QuibAndroid::HideAdView() { CallStatic("removeAd"); }

void QuibAndroid::ShowClosingAdvertisement() {
    ULog::Info("showExitGameDialog");
    CallStatic("showExitGameDialog");
}

int QuibAndroid::GetAppAge() {
    if (phone.inEditor) return 5;
    std::string text = CallStatic<std::string>("getAppAge");
    int64_t age = 0;
    if (!ParseNumber(text, age)) age = 0;
    ULog::Info("GetAppAge:" + text + ", result: " + std::to_string(age));
    return int(age);
}

void QuibAndroid::Try(const char* method, const std::string& argument) {
    try {
        CallStatic(method, argument);
    } catch (const std::exception& exception) {
        ULog::Exception(exception);
    }
}

void QuibAndroid::PlayVideoList(const std::string& urlList, const std::string& iqyId) {
    CallStatic("requestAdList", "16");
    CallStatic("playVideoList", urlList, iqyId, "", "res/back.png", "");
}

std::string QuibAndroid::GetAdvertisementData(int type) {
    return BasicEntryInternalExt::IsChineseInternational() ? "" : CallStatic<std::string>("getADData", std::to_string(type));
}

int QuibAndroid::GetSDCardAvailableSizeInMB() {
    if (phone.inEditor) return 1048576;
    Data bytes = quillo::OpenProtocol::InvokeDirectly("util/getSDAvailableSizeByte");
    return bytes.IsInteger() ? int(bytes.Integer() / 1048576) : -1;
}

int QuibAndroid::GetSDTotalSizeInMB() {
    if (phone.inEditor) return 51200;
    std::string text = GetSDTotalSize();    // "29.12 GB"
    double size = 0;
    if (text.size() > 3 && ParseNumber(std::string_view(text).substr(0, text.size() - 3), size)) {
        if (text.ends_with("GB")) return int(size * 1024);
        if (text.ends_with("TB")) return int(size * 1000 * 1024);
    }
    ULog::Error("无法解析SD卡总大小字符串：" + text);
    return GetSDCardAvailableSizeInMB();
}

std::string QuibAndroid::GetSDCardQuilloPath() {
    bool allowed = Activity::CheckSelfPermission("android.permission.WRITE_EXTERNAL_STORAGE") == PackageManager::PERMISSION_GRANTED;
    if (allowed && CallStatic<bool>("getSDCardPermission")) return CallStatic<std::string>("getSDCardPath") + "/com.vordex.quillo/";
    return phone.DataFolder();
}

NativeClass QuibAndroidExpand::_pluginSystem() {
    return BasicEntry::IsAndroidPlatform() ? plugin.Find("com.vordex.quillo.plugins.PluginSystem") : NativeClass();
}
bool QuibAndroidExpand::IsAppInstalled(const std::string& packageName) {
    if (packageName == BasicEntry::Identifier()) return true;
    NativeClass system = _pluginSystem();
    return !system.IsMissing() && system.Call<bool>("isAppInstalled", packageName);
}
void QuibAndroidExpand::LaunchApp(const std::string& packageName) {
    if (NativeClass system = _pluginSystem(); !system.IsMissing()) system.Call("launchApp", packageName);
}
void QuibAndroidExpand::UnInstallApp(const std::string& appKey) {
    if (NativeClass system = _pluginSystem(); !system.IsMissing()) system.Call("uninstallApp", appKey);
}
void QuibAndroidExpand::MakeText(const std::string& text, int duration) {
    Activity::RunOnUiThread([=] {
        if (NativeClass system = _pluginSystem(); !system.IsMissing()) system.Call("makeText", text, duration);
    });
}
bool QuibAndroidExpand::IsFullScreenSize() {
    auto [low, high] = std::minmax(screen.width, screen.height);
    return float(high) / float(low) >= 1.9f;
}

}  // namespace quillo
