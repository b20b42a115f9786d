#pragma once

#include <functional>
#include <string>

namespace quillo {

// The parents' account on the phone. They log in and enter the child's profile on a page of the phone, the parent centre.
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
    // Sets the callback, and calls it at once with "1" if a user is logged in, otherwise with "0". Later it is called whenever
    // the user changes, but with another text from the phone: use IsLogin() then.
    static void setUserCallback(std::function<void(std::string)> callback);
    static void UserCallback(const std::string& message);    // called with the phone's message when the user has changed

private:
    inline static std::function<void(std::string)> userCallback;
};

}  // namespace quillo
