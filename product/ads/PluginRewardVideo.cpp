/*
 * Passes requests about reward videos to the phone and brings its answer back. ShowVideoAD stores
 * the two callbacks in static fields, and NativeCallback later takes them out again, so there is
 * one pending video at a time.
 */
#include "ads/PluginRewardVideo.h"

#include "bridge/OpenProtocol.h"
#include "core/BasicEntry.h"
#include "device/Phone.h"
#include "shell/NativePluginEventHandler.h"

namespace quillo {

static bool Ask(const char* request) {
    // Off Android the answer is false and the phone is not asked.
    return BasicEntry::IsAndroidPlatform() && OpenProtocol::InvokeDirectly(request).To<bool>();
}
static void Tell(const char* request, const Data& given = {}) {
    if (BasicEntry::IsAndroidPlatform()) OpenProtocol::Invoke(request, given);
}

bool PluginRewardVideo::IsEnabled() { return Ask("business/isInspireOpen"); }
bool PluginRewardVideo::IsVideoADLoaded(const std::string&) { return Ask("business/isPlayInspireVideo"); }

void PluginRewardVideo::ShowVideoAD(const std::string&, std::function<void(bool)> rewardCallback,
                                    std::function<void()> onCloseCallback, bool openNetworkValidation, bool openTrafficValidation) {
    if (phone.inEditor) return;
    OnRewardCallback = std::move(rewardCallback);
    OnCloseCallback = std::move(onCloseCallback);
    // Set before the request, so that an answer arriving at once finds its handler and callbacks.
    NativePluginEventHandler::OnRewardVideo = NativeCallback;
    Tell("business/showInspireVideo", Data::Map{{"isOpenNetworkValidation", openNetworkValidation},
                                                {"isOpenTrafficValidation", openTrafficValidation}});
}
void PluginRewardVideo::ReportAdAllow(const std::string&) { Tell("business/allowInspireVideo"); }
void PluginRewardVideo::ReportAdRejected(const std::string&) { Tell("business/rejectedInspireVideo"); }

void PluginRewardVideo::NativeCallback(const std::string& callback) {
    ULog::Error("激励视频回调：" + callback);
    if (callback == "callback") {
        // The field is emptied before the call, so a repeated message does nothing, and a callback
        // may start the next video without losing its new callbacks.
        if (auto closed = std::exchange(OnCloseCallback, nullptr)) closed();
    } else if (auto rewarded = std::exchange(OnRewardCallback, nullptr)) {
        rewarded(callback == SUCCESS);
    }
}

}  // namespace quillo
