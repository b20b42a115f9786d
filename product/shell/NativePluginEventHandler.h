#pragma once

#include <functional>
#include <optional>

#include "core/Singletons.h"

namespace quillo {

// Answers of the parental gate, handed on in the next frame, the newest first. One that nobody waits for is lost.
class QLNativeEvent : public LazyMonoSingleton<QLNativeEvent> {
public:
    Event<std::string> VerifyCallback;
    void DoVerifyCallback(const std::string& callback);
    void DropAnswers() { callbacks.clear(); }    // once a gate has closed, so that none reaches the next gate
    void OnFrame() override;

protected:
    void OnAwake() override { object->KeepAcrossScenes(); }

private:
    std::vector<std::string> callbacks;
};

// Hears what the phone's plug-in has to say: a method for each of its messages, and most only hand them on to whom they
// are for. The table is in Describe.
class NativePluginEventHandler : public MonoSingleton<NativePluginEventHandler> {
public:
    Event<std::string> OnCloseUpdateBabyInfoDialog, OnQuilloUpdate;
    inline static bool IsCloseRecomendView = false, IsCloseVideoAd = false, IsCloseAdPlane = false;
    inline static Event<std::string> OnUserChange;           // somebody else is logged in, or nobody
    inline static std::function<void()> OnComplete;          // the application ends
    inline static std::function<void()> OnMoviceComplete;    // a film is over
    inline static std::function<void(const std::string&)> OnRewardVideo;    // one for a reward; "callback": closed

    // Something of the phone lies over the game, which is silent and stands still.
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
    inline static std::optional<float> scaleBefore;    // the game may stand still on its own account when it is halted
};

}  // namespace quillo
