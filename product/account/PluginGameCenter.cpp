#include "account/PluginGameCenter.h"

#include "bridge/OpenProtocol.h"
#include "core/ULog.h"

namespace quillo {

void PluginGameCenter::ShowParentCenter() {
    ULog::Error("家长中心展示");
    OpenProtocol::Invoke("business/showParentCenter");
}
void PluginGameCenter::Launch(const std::string&) { ShowParentCenter(); }

bool PluginGameCenter::IsLogin() {
    ULog::Error("是否已经注册");
    return OpenProtocol::InvokeDirectly("account/isLogin").To<bool>();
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
