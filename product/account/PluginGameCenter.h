#pragma once

#include <functional>
#include <string>

namespace quillo {

// The parents' account on the phone, and the parent centre, where they log in and enter the child's profile.
class PluginGameCenter {
public:
    struct LaunchMode {
        static constexpr int GAMECENTER = 0, CONTACT_US = 2;
    };

    static void ShowParentCenter();
    static void ShowUserInfo() { Launch(""); }
    static void ShowContactUs() { Launch(""); }
    static void Launch(const std::string& goodsId);    // opens the parent centre; goodsId is ignored

    static bool IsLogin();
    // Calls back at once with "1" (logged in) or "0", and with the phone's message whenever the user changes.
    static void setUserCallback(std::function<void(std::string)> callback);
    static void UserCallback(const std::string& message);

private:
    inline static std::function<void(std::string)> userCallback;
};

}  // namespace quillo
