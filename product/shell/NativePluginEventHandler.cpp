/*
 * Registers by name the functions that the phone's messages call, and turns those messages into
 * game actions. Describe builds the table: some entries are methods, others are small lambdas that
 * set a flag or drop the message. pause and resume share scaleBefore, which keeps the time scale
 * between them. Answers to the parental gate take a longer way: they wait in the queue of
 * QLNativeEvent and reach its listeners in OnFrame.
 */
#include "shell/NativePluginEventHandler.h"

#include "core/ReflectionUtil.h"
#include "shell/Analytics.h"
#include "shell/NativeEntry.h"
#include "shell/QLAudio.h"
#include "shell/QLInitScene.h"
#include "speech/SpeechEval.h"

namespace quillo {

void NativePluginEventHandler::Describe(Type<NativePluginEventHandler>& type) {
    using T = NativePluginEventHandler;
    using Text = std::string;
    type.Method<&T::pause>("pause");
    type.Method<&T::resume>("resume");
    type.Method<&T::closeDeveloperView>("closeDeveloperView");
    // These two messages bring back the sound but leave the time scale alone, unlike resume.
    for (const char* closed : {"nativeNotification", "onOnlineMVPlayerClose"})
        type.Method(closed, [] { QLAudio::SetMuteAll(false); });
    type.Method<&T::END_SPLASH>("END_SPLASH");

    type.Method<&T::productViewControllerDidFinish>("productViewControllerDidFinish");
    type.Method("productViewControllerFailure", [](Text text) { ULog::Error(text); });
    type.Method("closeRecommendView", [](Text) { IsCloseRecomendView = true; });
    type.Method("CloseAdPlane", [](Text) { IsCloseAdPlane = true; });
    for (const char* closed : {"CLOSE_AD_CALLBACK", "VUNGLE_COMPLETE", "CLS_NAD_IMG"})
        type.Method(closed, [](Text) { IsCloseVideoAd = true; });
    auto tellOfVideo = [](const Text& text) {
        if (OnRewardVideo) OnRewardVideo(text);
    };
    type.Method("REWARD_INCENTIVE_VIDEO_BACK", [=](Text text) { tellOfVideo(text); });
    // The message's own text is dropped: "callback" is the word that
    // PluginRewardVideo::NativeCallback takes for a closed video.
    type.Method("REWARD_CALLBACK_CLOSE_NAME", [=](Text) { tellOfVideo("callback"); });
    type.Method<&T::PLAY_MOVIE_CALLBACK>("PLAY_MOVIE_CALLBACK");

    type.Method("VERIFY_CALLBACK", [](Text text) { QLNativeEvent::Ins()->DoVerifyCallback(text); });
    type.Method<&T::PARENT_CENTER_USER_CHANGE_CALLBACK>("PARENT_CENTER_USER_CHANGE_CALLBACK");
    type.Method<&T::CLOSE_UPDATEBABYINFODIALOG_CALLBACK>("CLOSE_UPDATEBABYINFODIALOG_CALLBACK");
    type.Method<&T::QUILLOUPDATE_CALLBACK>("QUILLOUPDATE_CALLBACK");
    type.Method<&T::WELCOME_UI_RAILO_CALLBACK>("WELCOME_UI_RAILO_CALLBACK");
    for (const auto& [message, hear] : SpeechEval::NativeMessages()) type.Method(message, hear);

    // Ignored messages. Unused memory is freed anyway.
    for (const char* message : {"productViewControllerSuccess", "onReceiveMemoryWarrning", "removeUnused"})
        type.Method(message, [] {});
    for (const char* message : {"PHOTOGRAPH_CALLBACK", "OPEN_ALBUM_CALLBACK", "UNINSTALL_CALLBACK", "onReceive"})
        type.Method(message, [](Text) {});
}

void NativePluginEventHandler::OnAwake() {
    world.onPause.Add(this, [](bool away) {
        if (!away) Analytics::ReSubmitActivateView();
    });
    world.onQuit.Add(this, [] {
        ULog::Info("Application is Quiting!!!");
        if (OnComplete) OnComplete();
    });
    scenes.onLoaded.Add(this, [](int index) { ULog::Info("OnLevelWasLoaded:" + std::to_string(index)); });
}

void NativePluginEventHandler::pause() {
    // A second pause must not store the scale 0 that the first one set. With a scale of 1.5, two
    // pauses and one resume give 1.5 again.
    if (!scaleBefore) scaleBefore = clocks.scale;
    clocks.scale = 0;
    QLAudio::SetMuteAll(true);
}
void NativePluginEventHandler::resume() {
    // Empties scaleBefore, so the next pause stores a fresh scale. Without a pause before it,
    // resume sets the scale to 1.
    clocks.scale = std::exchange(scaleBefore, std::nullopt).value_or(1);
    QLAudio::SetMuteAll(false);
}

void NativePluginEventHandler::productViewControllerDidFinish() {
    // finish is a copy, so the action may replace showAppStoreFinishAction while it runs.
    if (auto finish = NativeEntry::Ins().showAppStoreFinishAction) finish();
    resume();
}

void NativePluginEventHandler::END_SPLASH() {
    ULog::Info("END_SPLASH");
    if (Ref<QLInitScene> start = Find<QLInitScene>()) start->EndInitScene();
    else ULog::Info("QLInitScene object is null");
}

void NativePluginEventHandler::PLAY_MOVIE_CALLBACK(std::string text) {
    // "0" and "1" have the same effect; other texts are ignored.
    if ((text == "0" || text == "1") && OnMoviceComplete) OnMoviceComplete();
}

void NativePluginEventHandler::PARENT_CENTER_USER_CHANGE_CALLBACK(std::string text) {
    ULog::Info("家长中心登录信息改变");
    OnUserChange.Raise(text);
}

void NativePluginEventHandler::QUILLOUPDATE_CALLBACK(std::string text) {
    ULog::Info("QUILLOUPDATE_CALLBACK");
    OnQuilloUpdate.Raise(text);
}

// Opens the game about trains, if the package has it.
void NativePluginEventHandler::WELCOME_UI_RAILO_CALLBACK() {
    ULog::Info("WELCOME_UI_RAILO_CALLBACK0");
    // Looks the class up by name at run time, so this code builds without it. A log with the 0
    // line but no 1 line means that the class is absent or Enter did not return normally.
    const TypeInfo* train = ReflectionUtil::SearchType("Quillo.Product.RailoTrain.RailoTrain");
    if (!train) return;
    ReflectionExtensions::Reflection(*train).Invoke("Enter");
    ULog::Info("WELCOME_UI_RAILO_CALLBACK1");
}

// --- The parental gate ---

void QLNativeEvent::DoVerifyCallback(const std::string& callback) {
    if (!VerifyCallback.Empty()) callbacks.push_back(callback);
}
void QLNativeEvent::OnFrame() {
    while (!callbacks.empty()) {
        // The answer leaves the queue before the listeners hear it, so a listener may call
        // DropAnswers. If "a" and then "b" arrived, "b" is raised first, and dropping the rest
        // ends the loop before "a".
        std::string newest = std::move(callbacks.back());
        callbacks.pop_back();
        VerifyCallback.Raise(newest);
    }
}

}  // namespace quillo
