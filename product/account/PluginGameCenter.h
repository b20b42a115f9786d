#pragma once

#include <functional>
#include <string>

namespace quillo {

// The parents' account on the phone, and the parent centre in which they log in and tell about their child.
class PluginGameCenter {
public:
    struct LaunchMode {
        static constexpr int GAMECENTER = 0, CONTACT_US = 2;
    };

    static void ShowParentCenter();
    static void ShowUserInfo() { Launch(""); }
    static void ShowContactUs() { Launch(""); }
    static void Launch(const std::string& goodsId);    // opens the parent centre, whatever is named

    static bool IsLogin();
    // Is told "1" or "0" at once, and afterwards what the phone says whenever somebody else is logged in.
    static void setUserCallback(std::function<void(std::string)> callback);
    static void UserCallback(const std::string& message);

private:
    inline static std::function<void(std::string)> userCallback;
};

}  // namespace quillo
