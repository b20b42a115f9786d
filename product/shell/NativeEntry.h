#pragma once

#include <functional>
#include <string>

#include "bridge/QuibAndroid.h"
#include "core/Singletons.h"
#include "shell/AdRecords.h"
#include "shell/Ads.h"
#include "ui/Pointer.h"

namespace quillo {

// Services of the phone for product code, on every platform. If a platform lacks a service, the call does nothing or returns an
// empty value.
class NativeEntry : public LazyEasyAccess<NativeEntry> {
public:
    using Text = const std::string&;

    static std::string GetStringForKey(Text key);    // value of a feature switch in the phone's plug-in; "0": off
    static void RequestRecordPermission();
    static void OpenSettings();

    static bool IsAppInstalled(Text packageName);
    // Return true if the installer of the app with the package name `key` has been downloaded. `path` receives its full path.
    static bool IsApkExists(Text key, std::string& path);
    static bool IsApkExsists(Text key);
    static void LaunchApp(Text packageName);
    static void InstallApp(Text path) { QuibAndroidExpand::InstallApp(path); }
    static void UnInstallApp(Text appKey) { QuibAndroidExpand::UnInstallApp(appKey); }

    // Shows an app in the store and pauses the game meanwhile. `identifier` contains the app's number in the store: "12" or
    // "id12". Calls finishAction when the store's page has closed.
    static void ShowAppStore(Text identifier, std::function<void()> finishAction = nullptr);
    inline static std::function<void()> showAppStoreFinishAction;

    static void LaunchMarket(Text id);
    static void OpenStoreScore();
    static void JoinQQGroup() { QuibAndroid::JoinQQGroup(); }

    // Opens the list of this app's videos. A second call within two seconds has no effect. `iqyId` is only passed to the phone.
    static void PlayVideoList(Text iqyId = "");
    static void PlayVideoMovie(Text path);
    static void PlayBoxVideo(Text backObj = "", Text method = "");    // plays the app's own video; the arguments have no effect
    static void OpenYouTubeWebView(Text = "") { QuibAndroid::PlayYouTuBeList("", "back.png"); }
    static void AddQuilloWebView() { QuibAndroid::AddQuilloWebView(); }

    // Advertisements.
    static std::vector<QuibAdvertismentData> GetAdvertisementData(ADType type);
    static void WriteShowTime(Text key, Text updateTime, Text showNum) { QuibAndroid::WriteShowTime(key, updateTime, showNum); }
    static void ShowAdView(ADPosition layout = ADPosition::TOP_CENTER);
    static void HideAdView();
    static void ShowAdWebView(int kind) { QuibAndroid::AddAdWebView(kind); }
    static void ShowAdVideoView() { QuibAndroid::AddAdVideoView(); }
    static void ShowAdPlane();

    static std::string GetFreeDiskSpaceInKb();
    static std::string GetTotalDiskSpaceInKb();
    static std::string GetSpaceInKb(Text text);      // converts a size such as "1.5 GB"; "" if the text contains no number

private:
    inline static double lastClickTime = 0;
};

// The button that opens the videos. It destroys itself in packages without videos.
class MVButton : public Component, public PointerListener {
public:
    Event<> OnButtonDown, OnButtonUp;
    float activateDelay = 0;         // seconds from the tap to the video
    static bool NoMvButton();
    static bool IsYoutube() { return BasicEntryInternalExt::IsChannelInternational(); }

    void OnCreated() override;
    void OnPointerDown(const PointerEvent&) override;
    void OnPointerUp(const PointerEvent&) override { Release(); }
    void OnPointerExit(const PointerEvent&) override;
    void OnPointerClick(const PointerEvent&) override;
    static void Describe(Type<MVButton>& type);

private:
    void Release();
    // wasLeft: the finger slid off the button. Then the touch is no tap, even if the finger returns to the button before it is
    // lifted.
    bool _buttonDown = false, wasLeft = false;
    double _lastClickTime = -1000;
};

}  // namespace quillo
