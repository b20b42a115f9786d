#pragma once

#include <functional>
#include <string>

namespace quillo {

// A film that the phone shows on request, and for which the child may earn something. Scenes are named for the phone's
// statistics alone.
class PluginRewardVideo {
public:
    static bool IsEnabled();
    static bool IsVideoADLoaded(const std::string& sceneId);
    // Both answers come once, in either order: whether it was earned, and that the film is closed.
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
