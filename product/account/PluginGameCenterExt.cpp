#include "account/PluginGameCenterExt.h"

#include "account/PluginGameCenter.h"
#include "bridge/OpenProtocol.h"
#include "core/BasicEntry.h"
#include "core/VelmoCfg.h"
#include "data/Bytes.h"
#include "shell/NativePluginEventHandler.h"

namespace quillo {

std::string PluginGameCenterExt::GameID() { return VelmoCfg::App().GetString("account_center_gameid").value_or(""); }
std::string PluginGameCenterExt::BaseUrl() {
    return VelmoCfg::App().GetString(BasicEntry::IsDebugBuild() ? "account_test_server" : "account_server").value_or("");
}

void PluginGameCenterExt::ReadLoginStat() {
    ULog::Info("AccountCenter:正在刷新登入状态");
    if (GameID().empty()) return;
    _ident = QLJsonObject(OpenProtocol::InvokeForMembers("account/getUserInfo")["ident"]).AsString();
    if (_ident.find_first_of("\r\n") != std::string::npos) _ident.clear();
}

// --- Cloud save ---

bool PluginGameCenterExt::CanSave() {
    if (GameID().empty()) return ULog::Error("AccountCenter:config.ini中account_center_gameid未设置"), false;
    if (!IsLogedIn()) ReadLoginStat();
    return IsLogedIn();
}

void PluginGameCenterExt::UploadGameDataBinary(const Bytes& data, Done onSuccess, Failed onFailed) {
    std::string bytes(data.begin(), data.end());
    UploadGameDataPrivate(ToBase64(bytes), std::move(onSuccess), std::move(onFailed));
}
void PluginGameCenterExt::UploadGameDataPrivate(const std::string& data, Done onSuccess, Failed onFailed) {
    if (!CanSave()) return;
    auto saved = [onSuccess](const auto&) { if (onSuccess) onSuccess(); };
    Send("sysgamedata", {{"ident", _ident}, {"game_data", data}, {"platform_id", GameID()}}, saved, std::move(onFailed));
}

void PluginGameCenterExt::FetchGameData(const ValueType& type, std::function<void(const Any&)> onData, Failed onFailed) {
    FetchGameDataPrivate([&type, onData](const std::string& text) {
        Any data(type.make(), type);
        try {
            QLJsonObject saved = QLJson::Deserialize(text);
            if (!saved.Raw().IsNull()) data = saved.To(type);
        } catch (const std::exception& exception) {
            ULog::Exception(exception);
        }
        if (onData) onData(data);
    }, std::move(onFailed));
}
void PluginGameCenterExt::FetchGameDataBinary(std::function<void(Bytes)> onData, Failed onFailed) {
    FetchGameDataPrivate([onData](const std::string& text) {
        std::string bytes;
        try {
            if (text.empty()) throw ArgumentNullException("no saved game data");
            bytes = FromBase64(text);
        } catch (const std::exception& exception) {
            ULog::Exception(exception);
        }
        if (onData) onData({bytes.begin(), bytes.end()});
    }, std::move(onFailed));
}
void PluginGameCenterExt::FetchGameDataPrivate(std::function<void(const std::string&)> onData, Failed onFailed) {
    if (!CanSave()) return;
    auto fetched = [onData](const std::vector<QLJsonObject>& data) {
        onData(data.empty() ? "" : data[0]["game_data"].AsString());
    };
    Send("getgamedata", {{"ident", _ident}, {"platform_id", GameID()}}, fetched, std::move(onFailed));
}

void PluginGameCenterExt::Send(const char* api, const Form& form, QLServerDataExchange::OnSuccess onSuccess, Failed onFailed) {
    if (!_timer) _timer = TimerSystem::FrameLoop(HoldRequest);
    auto failed = [onFailed](const auto& why) { if (onFailed) onFailed(why.info); };
    _requestList.push_back(std::make_unique<QLServerDataExchange>(BaseUrl(), api, form, std::move(onSuccess), failed, 10));
}

// A callback may send the next request, which then waits at the list's end.
void PluginGameCenterExt::HoldRequest() {
    for (size_t i = _requestList.size(); i-- > 0;)
        if (!_requestList[i]->keepWaiting()) _requestList.erase(_requestList.begin() + std::ptrdiff_t(i));
    if (_requestList.empty()) DisposeTimer();
}
void PluginGameCenterExt::DisposeTimer() { TimerSystem::RemoveTimer(std::exchange(_timer, nullptr)); }

void PluginGameCenterExtInitializer::Initialize() {
    if (PluginGameCenterExt::GameID().empty())
        ULog::Error("AccountCenter的重要参数gameID无法获取，请在config.ini中添加");
    static Thing account;
    NativePluginEventHandler::OnUserChange.Add(&account, [](const std::string& message) {
        PluginGameCenterExt::ReadLoginStat();
        PluginGameCenter::UserCallback(message);
    });
    PluginGameCenterExt::ReadLoginStat();
}

}  // namespace quillo
