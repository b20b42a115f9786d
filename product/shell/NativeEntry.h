#pragma once

#include <functional>
#include <string>

#include "bridge/QuibAndroid.h"
#include "core/Singletons.h"
#include "shell/AdRecords.h"
#include "shell/Ads.h"
#include "ui/Pointer.h"

namespace quillo {

// Platform services for product code. Where a platform lacks one, the result is neutral.
class NativeEntry : public LazyEasyAccess<NativeEntry> {
public:
    using Text = const std::string&;

    static std::string GetStringForKey(Text key);    // a product switch: "0" is off
    static void RequestRecordPermission();
    static void OpenSettings();

    // Other apps, and downloaded installers.
    static bool IsAppInstalled(Text packageName);
    static bool IsApkExists(Text key, std::string& path);
    static bool IsApkExsists(Text key);
    static void LaunchApp(Text packageName);
    static void InstallApp(Text path) { QuibAndroidExpand::InstallApp(path); }
    static void UnInstallApp(Text appKey) { QuibAndroidExpand::UnInstallApp(appKey); }

    // Stores. The game is paused while the store's page is open.
    static void ShowAppStore(Text identifier, std::function<void()> finishAction = nullptr);
    inline static std::function<void()> showAppStoreFinishAction;
    static void LaunchMarket(Text id);
    static void OpenStoreScore();
    static void JoinQQGroup() { QuibAndroid::JoinQQGroup(); }

    static void PlayVideoList(Text iqyId = "");      // at most once in two seconds
    static void PlayVideoMovie(Text path);
    static void PlayBoxVideo(Text backObj = "", Text method = "");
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
    static std::string GetSpaceInKb(Text text);      // "1.5 GB"; "" without a number

private:
    inline static double lastClickTime = 0;
};

// The button to the videos, where a package has any.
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
    bool _buttonDown = false, wasLeft = false;    // a finger that has left no longer taps, even if it returns
    double _lastClickTime = -1000;
};

}  // namespace quillo
