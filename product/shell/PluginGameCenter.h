#pragma once

#include <functional>
#include <string>

#include "world/Event.h"

namespace quillo {

// The parents' account on the phone.
class PluginGameCenter {
public:
    static bool IsLogin();
    // Is told "1" or "0" at once, and afterwards what the phone says whenever somebody else is logged in.
    static void setUserCallback(std::function<void(std::string)> callback);
    static void UserCallback(const std::string& message);
    inline static engine::Event<> onUserChange;    // somebody else is logged in: before the callback above hears of it

private:
    inline static std::function<void(std::string)> userCallback;
};

}  // namespace quillo
