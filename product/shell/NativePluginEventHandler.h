#pragma once

#include <functional>
#include <optional>

#include "core/Singletons.h"

namespace quillo {

// Delivers the parental gate's answers in the next frame, newest first. Without a listener they are lost.
class QLNativeEvent : public LazyMonoSingleton<QLNativeEvent> {
public:
    Event<std::string> VerifyCallback;
    void DoVerifyCallback(const std::string& callback);
    void DropAnswers() { callbacks.clear(); }    // call when a gate closes: they are not for the next one
    void OnFrame() override;

protected:
    void OnAwake() override { object->KeepAcrossScenes(); }

private:
    std::vector<std::string> callbacks;
};

// Receives the messages of the phone's plug-in, one method for each. Describe lists them; most are only passed on.
class NativePluginEventHandler : public MonoSingleton<NativePluginEventHandler> {
public:
    Event<std::string> OnCloseUpdateBabyInfoDialog, OnQuilloUpdate;
    inline static bool IsCloseRecomendView = false, IsCloseVideoAd = false, IsCloseAdPlane = false;
    inline static Event<std::string> OnUserChange;           // the logged-in user has changed
    inline static std::function<void()> OnComplete;          // the application ends
    inline static std::function<void()> OnMoviceComplete;    // a video has ended
    inline static std::function<void(const std::string&)> OnRewardVideo;    // a reward video's result; "callback": closed

    // Mutes and pauses the game while the phone covers it.
    static void pause();
    static void resume();
    static void closeDeveloperView() { resume(); }
    void productViewControllerDidFinish();
    void END_SPLASH();
    void PLAY_MOVIE_CALLBACK(std::string text);
    void PARENT_CENTER_USER_CHANGE_CALLBACK(std::string text);
    void CLOSE_UPDATEBABYINFODIALOG_CALLBACK(std::string text) { OnCloseUpdateBabyInfoDialog.Raise(text); }
    void QUILLOUPDATE_CALLBACK(std::string text);
    void WELCOME_UI_RAILO_CALLBACK();

    static void Describe(Type<NativePluginEventHandler>& type);

protected:
    void OnAwake() override;

private:
    inline static std::optional<float> scaleBefore;    // time scale before the pause, perhaps 0
};

}  // namespace quillo
