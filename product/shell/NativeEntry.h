#pragma once

#include <functional>
#include <string>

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
    void LaunchApp(const std::string& packageName);
    void UnInstallApp(const std::string& appKey);

    // Halts the game until the phone's store is closed.
    void ShowAppStore(const std::string& identifier, std::function<void()> finishAction = nullptr);
    std::function<void()> showAppStoreFinishAction;

    void PlayVideoList(const std::string& iqyId = "");              // once in two seconds
    void PlayVideoMovie(const std::string& path);
    void PlayBoxVideo();
    void OpenYouTubeWebView() {}                                    // the plug-in no longer has it
    void AddQuilloWebView();
    void JoinQQGroup();

    void ShowAdView(ADPosition layout = ADPosition::TOP_CENTER);
    void HideAdView();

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
    void OnPointerDown(const PointerEvent&) override { OnButtonDown.Raise(); }
    void OnPointerUp(const PointerEvent&) override { OnButtonUp.Raise(); }
    void OnPointerClick(const PointerEvent&) override;
    static void Describe(Type<MVButton>& type);

private:
    double _lastClickTime = -1000;
};

}  // namespace quillo
