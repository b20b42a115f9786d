#pragma once

#include <functional>
#include <string>

namespace quillo {

// A video advertisement that the phone shows on request. The child gets a reward for watching it. All functions ignore sceneId.
class PluginRewardVideo {
public:
    static bool IsEnabled();
    static bool IsVideoADLoaded(const std::string& sceneId);
    // Shows the video. Calls each callback once, in either order: rewardCallback with true if the child has earned the reward,
    // onCloseCallback when the video has closed. The two bool parameters are settings for the phone.
    static void ShowVideoAD(const std::string& sceneId, std::function<void(bool)> rewardCallback,
                            std::function<void()> onCloseCallback, bool openNetworkValidation = true,
                            bool openTrafficValidation = true);
    static void ReportAdAllow(const std::string& sceneId);      // call when the child has accepted the offer of a video
    static void ReportAdRejected(const std::string& sceneId);   // call when the child has refused the offer

    // Called with the phone's message; "callback": closed, "1": reward earned, else: not earned.
    static void NativeCallback(const std::string& callback);

private:
    static constexpr const char* SUCCESS = "1";
    inline static std::function<void(bool)> OnRewardCallback;
    inline static std::function<void()> OnCloseCallback;
};

}  // namespace quillo
