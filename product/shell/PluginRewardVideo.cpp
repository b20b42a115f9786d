/*
 * Shows reward videos through the phone and hands the outcome to two callbacks. ShowVideoAD stores
 * them, and NativeCallback uses each up when its message comes. There is one pair for the whole
 * game, so a second ShowVideoAD replaces both.
 */
#include "shell/PluginRewardVideo.h"

#include "bridge/OpenProtocol.h"

namespace quillo {

bool PluginRewardVideo::IsEnabled() { return OpenProtocol::InvokeDirectly("business/isInspireOpen").Bool(); }
bool PluginRewardVideo::IsVideoADLoaded(const std::string&) {
    return OpenProtocol::InvokeDirectly("business/isPlayInspireVideo").Bool();
}

void PluginRewardVideo::ShowVideoAD(const std::string&, std::function<void(bool)> rewardCallback,
                                    std::function<void()> onCloseCallback, bool openNetworkValidation, bool openTrafficValidation) {
    // Stored before the request, so that an answer during the call finds them.
    OnRewardCallback = std::move(rewardCallback);
    OnCloseCallback = std::move(onCloseCallback);
    OpenProtocol::Invoke("business/showInspireVideo", Data::Map{{"isOpenNetworkValidation", openNetworkValidation},
                                                                {"isOpenTrafficValidation", openTrafficValidation}});
}
void PluginRewardVideo::ReportAdAllow(const std::string&) { OpenProtocol::Invoke("business/allowInspireVideo"); }
void PluginRewardVideo::ReportAdRejected(const std::string&) { OpenProtocol::Invoke("business/rejectedInspireVideo"); }

void PluginRewardVideo::NativeCallback(const std::string& callback) {
    ULog::Error("激励视频回调：" + callback);
    if (callback == "callback") {
        // exchange empties the field before the call, so the callback runs once and may itself
        // start the next video without losing the new callbacks.
        if (auto closed = std::exchange(OnCloseCallback, nullptr)) closed();
    } else if (auto rewarded = std::exchange(OnRewardCallback, nullptr)) {
        rewarded(callback == SUCCESS);
    }
}

}  // namespace quillo
