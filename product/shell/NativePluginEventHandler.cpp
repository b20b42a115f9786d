#include "shell/NativePluginEventHandler.h"

#include "shell/Analytics.h"
#include "shell/NativeEntry.h"
#include "shell/QLAudio.h"
#include "shell/QLInitScene.h"

namespace quillo {

void NativePluginEventHandler::Describe(Type<NativePluginEventHandler>& type) {
    using T = NativePluginEventHandler;
    type.Method<&T::pause>("pause");
    type.Method<&T::resume>("resume");
    type.Method<&T::closeDeveloperView>("closeDeveloperView");
    type.Method<&T::nativeNotification>("nativeNotification");
    type.Method<&T::nativeNotification>("onOnlineMVPlayerClose");
    type.Method<&T::removeUnused>("removeUnused");
    type.Method<&T::closeRecommendView>("closeRecommendView");
    type.Method<&T::CloseAdPlane>("CloseAdPlane");
    for (const char* closed : {"CLOSE_AD_CALLBACK", "VUNGLE_COMPLETE", "CLS_NAD_IMG"}) type.Method<&T::CLOSE_AD_CALLBACK>(closed);
    type.Method<&T::productViewControllerDidFinish>("productViewControllerDidFinish");
    type.Method<&T::productViewControllerFailure>("productViewControllerFailure");
    type.Method<&T::END_SPLASH>("END_SPLASH");
    type.Method<&T::VERIFY_CALLBACK>("VERIFY_CALLBACK");
    type.Method<&T::CLOSE_UPDATEBABYINFODIALOG_CALLBACK>("CLOSE_UPDATEBABYINFODIALOG_CALLBACK");
    type.Method<&T::QUILLOUPDATE_CALLBACK>("QUILLOUPDATE_CALLBACK");
}

void NativePluginEventHandler::OnAwake() {
    world.onPause.Add(this, [](bool away) {
        if (!away) Analytics::ReSubmitActivateView();
    });
}

void NativePluginEventHandler::pause() {
    if (!std::exchange(paused, true)) scaleBefore = clocks.scale;
    clocks.scale = 0;
    QLAudio::SetMuteAll(true);
}
void NativePluginEventHandler::resume() {
    clocks.scale = std::exchange(paused, false) ? scaleBefore : 1;
    QLAudio::SetMuteAll(false);
}
void NativePluginEventHandler::closeDeveloperView() {
    QLAudio::SetMuteAll(false);
    clocks.scale = 1;
}
void NativePluginEventHandler::nativeNotification() { QLAudio::SetMuteAll(false); }

void NativePluginEventHandler::productViewControllerDidFinish() {
    if (auto finish = NativeEntry::Ins().showAppStoreFinishAction) finish();
    closeDeveloperView();
}

void NativePluginEventHandler::VERIFY_CALLBACK(std::string text) { QLNativeEvent::Ins()->DoVerifyCallback(text); }

void QLNativeEvent::DoVerifyCallback(const std::string& callback) {
    if (!VerifyCallback.Empty()) callbacks.push_back(callback);
}
void QLNativeEvent::OnFrame() {
    std::vector<std::string> now = std::exchange(callbacks, {});
    for (size_t i = now.size(); i-- > 0;) VerifyCallback.Raise(now[i]);
}

void NativePluginEventHandler::END_SPLASH() {
    ULog::Info("END_SPLASH");
    if (Ref<QLInitScene> start = Find<QLInitScene>()) start->EndInitScene();
    else ULog::Info("QLInitScene object is null");
}

}  // namespace quillo
