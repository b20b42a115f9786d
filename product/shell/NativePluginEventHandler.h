#pragma once

#include "core/Singletons.h"

namespace quillo {

// Answers of the parental gate, handed on in the next frame, the newest first. One that nobody waits for is lost.
class QLNativeEvent : public LazyMonoSingleton<QLNativeEvent> {
public:
    Event<std::string> VerifyCallback;
    void DoVerifyCallback(const std::string& callback);
    void OnFrame() override;

protected:
    void OnAwake() override { object->KeepAcrossScenes(); }

private:
    std::vector<std::string> callbacks;
};

// Hears what the phone's plug-in has to say: a method for each of its messages.
class NativePluginEventHandler : public MonoSingleton<NativePluginEventHandler> {
public:
    Event<std::string> OnCloseUpdateBabyInfoDialog, OnQuilloUpdate;
    inline static bool IsCloseRecomendView = false, IsCloseVideoAd = false, IsCloseAdPlane = false;

    void pause();
    void resume();
    void closeDeveloperView();
    void nativeNotification();
    void removeUnused() {}    // what nobody uses is gone already
    void closeRecommendView(std::string) { IsCloseRecomendView = true; }
    void CloseAdPlane(std::string) { IsCloseAdPlane = true; }
    void CLOSE_AD_CALLBACK(std::string) { IsCloseVideoAd = true; }
    void productViewControllerDidFinish();
    void productViewControllerFailure(std::string text) { ULog::Error(text); }
    void END_SPLASH();
    void VERIFY_CALLBACK(std::string text);
    void CLOSE_UPDATEBABYINFODIALOG_CALLBACK(std::string text) { OnCloseUpdateBabyInfoDialog.Raise(text); }
    void QUILLOUPDATE_CALLBACK(std::string text) { OnQuilloUpdate.Raise(text); }

    static void Describe(Type<NativePluginEventHandler>& type);

protected:
    void OnAwake() override;

private:
    float scaleBefore = 1;    // the game may stand still on its own account when the phone halts it
    bool paused = false;
};

}  // namespace quillo
