/*
 * Calls from product code are routed to the iOS or the Android bridge according to the platform,
 * with fixed answers for some services elsewhere. NativeEntry keeps little state: the time of the
 * last opened video list, which blocks quick repeats, and the action to run when the store page
 * closes. MVButton sits on top of it: a tap waits for activateDelay and then opens either the
 * YouTube page or PlayVideoList.
 */
#include "shell/NativeEntry.h"

#include <regex>

#include "base/Text.h"
#include "bridge/AndroidStrings.h"
#include "bridge/Switches.h"
#include "core/PathUtil.h"
#include "core/VelmoCfg.h"
#include "device/Phone.h"
#include "server/QLServerDataExchange.h"
#include "shell/NativePluginEventHandler.h"
#include "shell/QuibIOS.h"

namespace quillo {

std::string NativeEntry::GetStringForKey(Text key) {
    if (BasicEntry::IsIOSPlatform()) return QuibIOS::GetQLAdStateForKey(key);
    // On a platform that is neither iOS nor Android, any key reads "1".
    return BasicEntry::IsAndroidPlatform() ? QuibAndroid::GetStringForKey(key) : "1";
}
bool NativeEntry::IsAppInstalled(Text packageName) {
    return BasicEntry::IsIOSPlatform() ? QuibIOS::IsAppInstalled(packageName) : QuibAndroidExpand::IsAppInstalled(packageName);
}
bool NativeEntry::IsApkExsists(Text key) { return BasicEntry::IsAndroidPlatform() && QuibAndroid::ExistsApk(key); }
bool NativeEntry::IsApkExists(Text key, std::string& path) {
    // The path is filled in whether or not the file exists: key "a.b" gives "apks/a.b.apk" below
    // the phone's folder. Off Android it is "".
    path = BasicEntry::IsAndroidPlatform() ? PathUtil::Build(QuibAndroid::GetSDCardQuilloPath(), "apks/" + key + ".apk") : "";
    return IsApkExsists(key);
}
void NativeEntry::LaunchApp(Text packageName) {
    if (BasicEntry::IsIOSPlatform()) phone.OpenAddress(packageName + "://");
    else QuibAndroidExpand::LaunchApp(packageName);
}

// Has no scheme because the callers put different ones in front, "https:" or "itms-apps:".
static const std::string StorePage = "//itunes.apple.com/WebObjects/MZStore.woa/wa/viewContentsUserReviews?";

void NativeEntry::LaunchMarket(Text id) {
    if (BasicEntry::IsIOSPlatform())
        phone.OpenAddress("https:" + StorePage + "id=" + id + "&pageNumber=0&sortOrdering=2&type=Purple+Software&mt=8");
    else QuibAndroid::LaunchMarket(id, "", "");
}
void NativeEntry::OpenStoreScore() {
    if (BasicEntry::IsIOSPlatform()) phone.OpenAddress("itms-apps:" + StorePage + "type=Purple+Software&id=");
}

void NativeEntry::ShowAppStore(const std::string& identifier, std::function<void()> finishAction) {
    // Replaces the action of an earlier call, even one that has not run yet.
    showAppStoreFinishAction = std::move(finishAction);
    static const std::regex id("^[0-9]+$|id([0-9]+)");
    std::smatch found;
    if (!std::regex_search(identifier, found, id)) return ULog::Error("identifier [" + identifier + "] Error");
    // A text of digits only, "12", leaves group 1 unmatched, so the whole match is taken. In
    // "app/id12?x" group 1 holds "12". A text like "app12" fits neither form and ends in the error
    // above.
    QuibAndroid::ShowAppStore(found[found[1].matched ? 1 : 0]);
}

void NativeEntry::PlayVideoList(const std::string& iqyId) {
    // Zero means that no list has been opened yet. After a call at 10.0 one at 11.9 is ignored and
    // one at 12.0 works. Ignored calls don't store their time, so they don't prolong the wait.
    if (lastClickTime > 0 && clocks.real - lastClickTime < 2) return;
    lastClickTime = clocks.real;
    ULog::Error("clickTime:" + ToText(float(lastClickTime)));
    HideAdView();
    std::string address = QLServerDataExchange::ServerBaseUrl() +
                          "/api.php?s=/Apps2d/get_app_video_list/app_key/" + BasicEntry::Identifier() + "/lang/zh";
    if (BasicEntry::IsAndroidPlatform()) QuibAndroid::PlayVideoList(address, iqyId);
    if (BasicEntry::IsIOSPlatform()) QuibIOS::PlayVideoList(address);
}
void NativeEntry::PlayVideoMovie(const std::string& path) {
    ULog::Info("PlayVideoMovie: " + path);
    QuibAndroid::PlayVideoMovie(path);
}
void NativeEntry::PlayBoxVideo(Text backObj, Text method) {
    // Kinds of Chinese other than "zh" get the Chinese film only in packages for which
    // IsChineseInternational is true. Elsewhere they get the English one.
    bool chinese = BasicEntryInternalExt::GetLanguage() == "zh" ||
                   (BasicEntryInternalExt::IsChineseInternational() && BasicEntryInternalExt::IsLanguageKindofChinese());
    std::string film = chinese ? "quillo_start_zh.mp4" : "quillo_start_en.mp4";
    if (BasicEntry::IsIOSPlatform()) QuibIOS::PlayBoxVideo(film, backObj, method);
    else QuibAndroid::PlayBoxVideo(film);
}

std::vector<QuibAdvertismentData> NativeEntry::GetAdvertisementData(ADType type) {
    try {
        return QuibAdDataHelper::Read(QuibAndroid::GetAdvertisementData(int(type)), type);
    } catch (const std::exception& exception) {
        // A failed call or unreadable data looks to the caller like an empty list of
        // advertisements.
        return ULog::Exception(exception), QuibAdDataHelper::List();
    }
}

void NativeEntry::ShowAdView(ADPosition layout) {
    if (VelmoCfgKeys::HasAd() && BasicEntry::IsAndroidPlatform()) QuibAndroid::ShowAdView(int(layout));
}
void NativeEntry::HideAdView() {
    if (VelmoCfgKeys::HasAd() && BasicEntry::IsAndroidPlatform()) QuibAndroid::HideAdView();
}
void NativeEntry::ShowAdPlane() {
    // Set on every call, whether or not the conditions below let the image appear.
    NativePluginEventHandler::IsCloseAdPlane = true;
    if (BasicEntryInternalExt::Channel() == QuibChannel::A023 && SharedPreferences::GetNaturalState())
        QuibAndroid::ShowNativeAdImage();
}

void NativeEntry::RequestRecordPermission() {
    if (!phone.inEditor) Activity::RequestPermission(PermissionStrings::RECORD_AUDIO, 2100);
}
void NativeEntry::OpenSettings() {
    if (!phone.inEditor) Activity::StartActivity(SettingStrings::ACTION_SETTINGS);
}
std::string NativeEntry::GetFreeDiskSpaceInKb() {
    // Widened before multiplying, because an int would overflow: 3000000 MB gives 3000000000, more
    // than 2147483647.
    return std::to_string(BasicEntry::IsAndroidPlatform() ? int64_t(QuibAndroid::GetSDCardAvailableSizeInMB()) * 1000 : 1048576);
}
std::string NativeEntry::GetTotalDiskSpaceInKb() {
    return BasicEntry::IsAndroidPlatform() ? GetSpaceInKb(QuibAndroid::GetSDTotalSize()) : "";
}
std::string NativeEntry::GetSpaceInKb(const std::string& text) {
    static const std::regex number("([1-9]\\d*|0)(\\.\\d{1,9})?");
    std::smatch found;
    // Takes the first number in the text and at most nine decimals of it.
    if (!std::regex_search(text, found, number)) return "";
    double size = 0;
    ParseNumber(found.str(), size);
    std::string unit = Lower(text);
    auto has = [&](const char* sign) { return unit.find(sign) != std::string::npos; };
    // The units are searched in the whole lowercase text, megabytes first. "1.5 GB" has no "m" but
    // a "g": 1.5 * 1024 * 1024 = 1572864. With none of these units the result is zero.
    double factor = has("m") || has("兆") ? 1024.0 : has("g") || has("吉") ? 1024.0 * 1024 : has("tb") ? 1024.0 * 1024 * 1024 : 0;
    return ToText(size * factor);
}

void MVButton::Describe(Type<MVButton>& type) { type.Field("activateDelay", &MVButton::activateDelay); }

void MVButton::OnCreated() {
    if (NoMvButton()) object->Destroy();
}
bool MVButton::NoMvButton() {
    return !QLProductSwitches::Ins().MVButtonEnabled() || BasicEntryInternalExt::Channel() == QuibChannel::A024;
}
void MVButton::OnPointerDown(const PointerEvent&) {
    // A new touch starts afresh, so an earlier slide off the button no longer blocks the tap.
    _buttonDown = true, wasLeft = false;
    OnButtonDown.Raise();
}
void MVButton::OnPointerExit(const PointerEvent&) {
    wasLeft = true;
    Release();
}
void MVButton::Release() {
    // Clearing the flag while reading it raises OnButtonUp once per press, even if the finger
    // slides off and is then lifted.
    if (std::exchange(_buttonDown, false)) OnButtonUp.Raise();
}
void MVButton::OnPointerClick(const PointerEvent&) {
    if (wasLeft) return;
    // Ignores taps while an opening is pending and for 0.8 seconds more. With a delay of 0.5, a
    // tap at 10.0 blocks others until 11.3. The initial -1000 lets the very first tap through.
    if (clocks.real - _lastClickTime <= activateDelay + 0.8) return;
    _lastClickTime = clocks.real;
    // The function captures nothing of the button. PlayVideoList still applies its own two-second
    // limit when it runs.
    After(GameSeconds(activateDelay), [] {
        ULog::Info("Youtube按钮被点击");
        if (IsYoutube()) NativeEntry::OpenYouTubeWebView();
        else NativeEntry::PlayVideoList();
    });
}

}  // namespace quillo
