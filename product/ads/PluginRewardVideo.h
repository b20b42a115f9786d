#pragma once

#include <functional>
#include <string>

namespace quillo {

// A video that the phone shows on request, for which the child can earn something. sceneId is ignored.
class PluginRewardVideo {
public:
    static bool IsEnabled();
    static bool IsVideoADLoaded(const std::string& sceneId);
    // Calls each callback once, in either order: rewardCallback with whether the reward was earned, onCloseCallback when the
    // video has closed.
    static void ShowVideoAD(const std::string& sceneId, std::function<void(bool)> rewardCallback,
                            std::function<void()> onCloseCallback, bool openNetworkValidation = true,
                            bool openTrafficValidation = true);
    static void ReportAdAllow(const std::string& sceneId);
    static void ReportAdRejected(const std::string& sceneId);

    static void NativeCallback(const std::string& callback);    // "callback": closed; "1": earned; else not

private:
    static constexpr const char* SUCCESS = "1";
    inline static std::function<void(bool)> OnRewardCallback;
    inline static std::function<void()> OnCloseCallback;
};

}  // namespace quillo
