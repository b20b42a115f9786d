#pragma once

#include <string>

#include "core/BasicEntry.h"
#include "device/Listeners.h"
#include "device/Phone.h"
#include "device/Plugin.h"

namespace quillo {

// Operations that the phone's plug-in no longer supports. They do nothing and return an empty value.
struct QuibAndroidRetired {
    struct Silent { void operator()(const auto&...) const {} };
    struct Wordless { std::string operator()(const auto&...) const { return ""; } };
    struct Never { bool operator()(const auto&...) const { return false; } };

    static constexpr Silent OpenLink{}, OpenMarketOrTip{}, OpenLocalLink{}, PlayYouTuBeList{}, AddWebViewAtGame{},
        RemoveWebViewFromGame{}, Update4WX{}, AddAdWebView{}, AddAdVideoView{}, AddWelfareWebView{}, RemoveWelfareWebView{},
        ShowNativeAdImage{}, ShowNoWifiTipAct{}, InstallApkWithInfo{}, ShowAdVideo{}, CallFeedBack{}, CreateNotification{},
        LaunchMarket{}, OnGamePlayScene{}, ChangeEnterRest{}, JumpYouTubeChannel{}, AddComShowTime{}, RemoveComShowTime{},
        ShowOpenScreen{}, ExitGameEvents{}, SetApplicationBroughtToBackground{}, RemoveSplashView{},
        SummerAct2018ShowActivity{};
    static constexpr Wordless GetAdvertisementDefaultData{}, GetUninstallApkData{}, GetDeviceManufacturer{}, GetDeviceID{},
        GetComShowTime{}, SummerAct2018IsShow{}, SummerAct2018GetCode{};
    static constexpr Never AdIsReady{}, VungleIsReady{}, HasAD{};
};

// A list that the phone's plug-in sends as the JSON object {"array": [...]}.
template <class T> struct NativeDataList {
    std::vector<T> array;
    static void Describe(Type<NativeDataList>& type) { type.Field("array", &NativeDataList::array); }
};

// Calls the company's plug-in on the phone. Without a plug-in, calls do nothing and return an empty value. An error in the
// plug-in throws an exception, unless stated otherwise.
class QuibAndroid : public QuibAndroidRetired {
public:
    using Text = const std::string&;
    using Bytes = std::vector<uint8_t>;

    // Calls any method of the plug-in by name. Throws unless the argument types match the method's exactly: for a float pass
    // 1.0f, not 1. Texts may be literals.
    template <class Result = void, class... Arguments>
    static Result CallStatic(std::string_view method, const Arguments&... arguments) {
        NativeClass platform = platformSystemClass();
        if (platform.IsMissing()) return Result();
        return platform.Call<Result>(method, Boxed(arguments)...);
    }
    static std::string OpenProtocol(Text protocol) { return CallStatic<std::string>("openProtocol", protocol); }

    // Texts that the phone stores by key, as in a dictionary. They remain when the app is uninstalled. An unknown key gives "".
    static void SetKeyChain(Text key, Text value);
    static std::string GetKeyChain(Text key);
    static bool DeleteKeyChain(Text key);

    static std::string GetStringForKey(Text key);    // value of a feature switch in the phone's plug-in; "0": off

    // Notices and dialogs. ShowVerify opens the parental gate; `type` is a number of ParentCenterVerifyType. The answer reaches
    // NativePluginEventHandler as the message VERIFY_CALLBACK.
    static void ShowToast(Text str);
    static void ShowClosingAdvertisement();
    static void ShowVerify(int type, Text place) { CallStatic("showVerify", type, place); }
    static void ShowRest() { CallStatic("showRest"); }
    static void ShowParentCenter() { CallStatic("showParentCenter"); }
    static std::string ShowUpdateBabyInfoDialog();
    static void ShowAppStore(Text id) { CallStatic("showAppStore", id); }

    // Advertisements. `adPlace` and `type` are numbers of ADType, `layout` is one of ADPosition. GetAdvertisementData returns
    // JSON for QuibAdDataHelper::Read.
    static void ShowAdView(int layout);              // errors are logged, not thrown
    static void HideAdView() { CallStatic("removeAd"); }
    static void ShowOlderAgeNative() { CallStatic("showNative"); }
    static bool ShowInsertScreenNative() { return Ask(true, "showNative4Ly"); }
    static void RequestAdList(int adPlace) { CallStatic("requestAdList", std::to_string(adPlace)); }
    static void HandleLocalData(int adPlace) { CallStatic("handleLocalData", std::to_string(adPlace)); }
    static void RequestParentCenterAd() { CallStatic("requestParentCenterAd"); }
    static std::string GetAdvertisementData(int type);
    static std::string GetDefaultData(int type) { return CallStatic<std::string>("getDefaultData", std::to_string(type)); }
    static void WriteShowTime(Text key, Text updateTime, Text showNum) { CallStatic("writeShowTime", key, updateTime, showNum); }
    static std::string GetShowTime(Text key) { return CallStatic<std::string>("getShowTime", key); }

    // The plug-in's own videos and pages.
    static void PlayVideoList(Text urlList, Text iqyId);
    static void PlayVideoMovie(Text path) { Try("playLocalVideo", path); }
    static void PlayBoxVideo(Text videoName) { Try("playBoxMovie", "assets/" + videoName); }
    static void AddQuilloWebView() { CallStatic("openWebNavigator", "", 0); }
    static bool IsOpenLocalBox() { return CallStatic<bool>("isOpenLocalBox"); }
    static void OpenLocalBox() { CallStatic("openLocalBox"); }
    static std::string GetBoxChannelData() { return CallStatic<std::string>("getBoxChannelData"); }
    static void JoinQQGroup() { CallStatic("joinQQGroup"); }

    // Installers, app stores and updates. `key` and `appkey` are package names of apps.
    static void DLApk(Text url, Text key, Text adType, bool rightNow) { CallStatic("dlApk", url, key, adType, rightNow); }
    static std::string GetApkDlProgress(Text url, Text key) { return CallStatic<std::string>("getApkDlProgress", url, key); }
    static std::string getApkDlProgress(Text url, Text key) { return GetApkDlProgress(url, key); }
    static bool ExistsApk(Text appkey) { return Ask(true, "existsApk", appkey); }
    static bool CheckDownloadMarket() { return CallStatic<bool>("checkDownloadMarket"); }
    static void GiveMePraise(Text key) { CallStatic("giveMePraise", key); }
    static bool IsUpdate() { return Ask(true, "isUpdate"); }
    static void LaunchQuilloUpdate();

    // Sharing, and signing in to the Huawei account. The platforms are numbers of Social::Platform.
    static void ShareToSocialPlatform(int platform, Text title, Text text, Text imagePath, Text url) {
        CallStatic("shareOne", platform, title, text, imagePath, url, 0, 0);
    }
    static void DirectShare(Text text, Text imagePath, Text title, Text targeturl, int platform,
                            const ShareListener& listener) {
        CallStatic("directShare", text, imagePath, title, targeturl, platform, listener);
    }
    static void OpenShareWithImagePath(const std::vector<int>& platforms, Text text, Text imagePath, Text title, Text targeturl,
                                       const ShareListener& listener) {
        CallStatic("openShareWithImagePath", platforms, text, imagePath, title, targeturl, listener);
    }
    static void HuaWeiSignIn() { CallStatic("accountSignIn"); }
    static void HuaWeiSignOut() { CallStatic("accountSignOut"); }

    // Information about the phone and the app.
    static std::string GetDeviceModel() { return CallStatic<std::string>("getDeviceModel"); }
    static std::string GetAndroidID() { return Ask<std::string>("editor", "getAndroidID"); }
    static float GetScreenSizeOfDevice() { return CallStatic<float>("getScreenSizeOfDevice"); }    // inches
    static std::string GetAge4Umeng() { return CallStatic<std::string>("getAge4Umeng"); }
    static int GetAppAge();                          // the youngest age for which the app is made, in years

    // Storage and files. Each path is relative to the place in the function's name: SDCard is the memory card, FilesDir the
    // app's private folder, Assets the package.
    static int GetSDCardAvailableSizeInMB();         // -1 if unknown
    static int GetSDTotalSizeInMB();
    static std::string GetSDTotalSize() { return CallStatic<std::string>("getSDTotalSize"); }    // such as "29.12 GB"
    static std::string GetSDAvailableSize() { return CallStatic<std::string>("getSDAvailableSize"); }
    static bool GetSDCardPermission() { return Ask(true, "getSDCardPermission"); }
    // Returns the company's folder on the memory card, or the game's own folder if the game may not use the card.
    static std::string GetSDCardQuilloPath();
    static std::string GetSDCardPath();
    static bool IsExistInSDCard(Text path) { return CallStatic<bool>("checkFileInSdcardDir", path); }
    static Bytes ReadFromSdcardDir(Text path) { return CallStatic<Bytes>("readFromSdcardDir", path); }
    static bool IsExistInFilesDir(Text path) { return CallStatic<bool>("checkFileInFilesDir", path); }
    static Bytes ReadFromFilesDir(Text path) { return CallStatic<Bytes>("readFromFilesDir", path); }
    static void WriteToFilesDir(Text path, const Bytes& bytes) { CallStatic("writeToFilesDir", path, bytes); }
    static Bytes ReadFromAssets(Text path) { return CallStatic<Bytes>("readFromAssets", path); }

private:
    static NativeClass platformSystemClass();
    static void Try(const char* method, Text argument);    // an error is logged, not thrown
    // Returns `inEditor` in the editor, where there is no phone.
    template <class Result, class... Arguments>
    static Result Ask(Result inEditor, std::string_view method, const Arguments&... arguments) {
        return phone.inEditor ? inEditor : CallStatic<Result>(method, arguments...);
    }
    template <class T> static auto Boxed(const T& value) {
        if constexpr (std::is_convertible_v<T, std::string_view>) return std::string(value);
        else return value;
    }
};

// More functions of the plug-in. Most of them find, open or uninstall other apps.
struct QuibAndroidExpand {
    using Text = const std::string&;
    static bool IsAppInstalled(Text packageName);
    static void LaunchApp(Text packageName) { Call("launchApp", packageName); }
    static void UnInstallApp(Text appKey) { Call("uninstallApp", appKey); }
    static void InstallApp(Text) {}                  // does nothing: no longer supported
    static void LaunchMarket(Text id);
    static void LaunchSamsungMarket(Text packageName) { Call("launchSamsungMarket", packageName); }
    static void MakeText(Text text, int duration);   // shows a short notice; `duration` has no effect
    static int CheckExternalStoragePermission();     // 0 granted, -1 denied
    static bool HasRecordPermissionAuthorization();
    static bool IsFullScreenSize();                  // true if the screen is at least 1.9 times as long as wide

private:
    static NativeClass _pluginSystem();
    template <class... Arguments> static void Call(const char* method, const Arguments&... arguments) {
        if (NativeClass system = _pluginSystem(); !system.IsMissing()) system.Call(method, arguments...);
    }
};

}  // namespace quillo
