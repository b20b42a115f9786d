/*
 * Asks the phone whether a parent is logged in, and passes its later messages to a single
 * callback, which a new one replaces.
 */
#include "shell/PluginGameCenter.h"

#include "bridge/OpenProtocol.h"

namespace quillo {

bool PluginGameCenter::IsLogin() {
    ULog::Error("是否已经注册");
    return OpenProtocol::InvokeDirectly("account/isLogin").Bool();
}

void PluginGameCenter::setUserCallback(std::function<void(std::string)> callback) {
    userCallback = std::move(callback);
    userCallback(IsLogin() ? "1" : "0");
}
void PluginGameCenter::UserCallback(const std::string& message) {
    ULog::Error("UserCallback");
    if (userCallback) userCallback(message);
}

}  // namespace quillo
