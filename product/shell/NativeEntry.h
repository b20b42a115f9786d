#pragma once

#include <functional>
#include <string>

#include "bridge/QuibAndroid.h"
#include "core/Singletons.h"
#include "shell/Ads.h"
#include "ui/Pointer.h"

namespace quillo {

// What product code asks of whatever it runs on. Where a platform has no answer, it gets a neutral one.
class NativeEntry : public LazyEasyAccess<NativeEntry> {
public:
    std::string GetStringForKey(const std::string& key);
    bool IsAppInstalled(const std::string& packageName);
    bool IsApkExists(const std::string& key, std::string& path);    // an installer that lies ready
    bool IsApkExsists(const std::string& key) { return QuibAndroid::ExistsApk(key); }
    void LaunchApp(const std::string& packageName);
    void InstallApp(const std::string& path) { QuibAndroidExpand::InstallApp(path); }
    void UnInstallApp(const std::string& appKey);

    void LaunchMarket(const std::string& id) { QuibAndroid::LaunchMarket(id); }

    // Halts the game until the phone's store is closed.
    void ShowAppStore(const std::string& identifier, std::function<void()> finishAction = nullptr);
    std::function<void()> showAppStoreFinishAction;

    void PlayVideoList(const std::string& iqyId = "");              // once in two seconds
    void PlayVideoMovie(const std::string& path);
    void PlayBoxVideo();
    void OpenYouTubeWebView() { QuibAndroid::PlayYouTuBeList("", "back.png"); }
    void AddQuilloWebView() { QuibAndroid::AddQuilloWebView(); }
    void JoinQQGroup() { QuibAndroid::JoinQQGroup(); }

    void ShowAdView(ADPosition layout = ADPosition::TOP_CENTER);
    void HideAdView();
    void ShowAdWebView(int kind) { QuibAndroid::AddAdWebView(kind); }
    void ShowAdVideoView() { QuibAndroid::AddAdVideoView(); }
    void ShowAdPlane();

    void RequestRecordPermission();
    void OpenSettings();
    std::string GetFreeDiskSpaceInKb();
    std::string GetTotalDiskSpaceInKb();
    static std::string GetSpaceInKb(const std::string& text);       // "1.5 GB"; "" without a number

private:
    inline static double lastClickTime = 0;
};

// The button to the videos, where a package has any.
class MVButton : public Component, public PointerListener {
public:
    Event<> OnButtonDown, OnButtonUp;
    float activateDelay = 0;         // seconds from the tap to the video

    void OnCreated() override;
    void OnPointerDown(const PointerEvent&) override;
    void OnPointerUp(const PointerEvent&) override { Release(); }
    void OnPointerExit(const PointerEvent&) override;
    void OnPointerClick(const PointerEvent&) override;
    static void Describe(Type<MVButton>& type);

private:
    void Release();
    bool _buttonDown = false, wasLeft = false;    // a finger that leaves it taps no more, even if it comes back
    double _lastClickTime = -1000;
};

}  // namespace quillo
