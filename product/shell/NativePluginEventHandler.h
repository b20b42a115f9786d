#pragma once

#include <functional>
#include <optional>

#include "core/Singletons.h"

namespace quillo {

// Delivers the answers to the parental gate's question in the next frame, newest first. Without a listener, answers are lost.
class QLNativeEvent : public LazyMonoSingleton<QLNativeEvent> {
public:
    Event<std::string> VerifyCallback;
    void DoVerifyCallback(const std::string& callback);
    void DropAnswers() { callbacks.clear(); }    // call when a question closes: old answers must not reach the next question
    void OnFrame() override;

protected:
    void OnAwake() override { object->KeepAcrossScenes(); }

private:
    std::vector<std::string> callbacks;
};

// Receives the messages of the phone's plug-in. Each message calls the method of the same name that Describe registers. Most of
// these methods only raise an event, call a callback or set a field of this class.
class NativePluginEventHandler : public MonoSingleton<NativePluginEventHandler> {
public:
    Event<std::string> OnCloseUpdateBabyInfoDialog, OnQuilloUpdate;
    // Each becomes true when the phone has closed a view of this kind, and stays true.
    inline static bool IsCloseRecomendView = false, IsCloseVideoAd = false, IsCloseAdPlane = false;
    inline static Event<std::string> OnUserChange;    // raised when another user has logged in, or the user has logged out
    inline static std::function<void()> OnComplete;          // called when this game quits
    inline static std::function<void()> OnMoviceComplete;    // called when a video has ended
    // Called with the result of a reward video; "callback" means that the video has closed.
    inline static std::function<void(const std::string&)> OnRewardVideo;

    // `pause` mutes and pauses the game while a page of the phone covers it. `resume` ends this.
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
    inline static std::optional<float> scaleBefore;    // time scale before the pause, perhaps 0; empty: not paused
};

}  // namespace quillo
