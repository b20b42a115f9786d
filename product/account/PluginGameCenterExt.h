#pragma once

#include "core/AppInitializer.h"
#include "core/QLJson.h"
#include "core/TimerSystem.h"
#include "server/QLServerDataExchange.h"

namespace quillo {

// The login state of the parents' account, and its cloud save: one text that the company's server stores for each account.
// While nobody is logged in, nothing is saved or fetched, and no callback is called.
class PluginGameCenterExt {
public:
    using Bytes = std::vector<uint8_t>;
    using Done = std::function<void()>;
    using Failed = std::function<void(std::string why)>;

    static void ReadLoginStat();    // asks the phone who is logged in
    static bool IsLogedIn() { return !_ident.empty(); }
    static std::string BaseUrl();
    static std::string GameID();    // ID of this game on the server; "" if not configured

    template <class T> static void UploadGameData(const T& data, Done onSuccess, Failed onFailed) {
        UploadGameDataPrivate(QLJson::Serialize(data), std::move(onSuccess), std::move(onFailed));
    }
    static void UploadGameDataBinary(const Bytes& data, Done onSuccess, Failed onFailed);

    // Fetch the last saved value. If nothing is saved or the value is unreadable, FetchGameData passes a default T to onData,
    // and FetchGameDataBinary passes an empty vector.
    template <class T> static void FetchGameData(std::function<void(T)> onData, Failed onFailed) {
        FetchGameData(ValueOf<T>(), [onData](const Any& data) { if (onData) onData(data.To<T>()); }, std::move(onFailed));
    }
    static void FetchGameData(const ValueType& type, std::function<void(const Any&)> onData, Failed onFailed);
    static void FetchGameDataBinary(std::function<void(Bytes)> onData, Failed onFailed);

private:
    using Form = QLServerDataExchange::FormData;
    static bool CanSave();
    static void UploadGameDataPrivate(const std::string& data, Done onSuccess, Failed onFailed);
    // Calls onData with the saved text; with "" if nothing is saved.
    static void FetchGameDataPrivate(std::function<void(const std::string&)> onData, Failed onFailed);
    static void Send(const char* api, const Form& form, QLServerDataExchange::OnSuccess onSuccess, Failed onFailed);
    static void HoldRequest();
    static void DisposeTimer();

    inline static std::string _ident;    // the account's secret: sent only to the company's server, never logged
    inline static std::vector<std::unique_ptr<QLServerDataExchange>> _requestList;
    inline static TimerSystem::Timer _timer;    // runs while requests wait for an answer
};

// Reads the login state when the game starts, and whenever the user changes.
class PluginGameCenterExtInitializer : public IAppInitializer {
public:
    void Initialize() override;
    static void Describe(Type<PluginGameCenterExtInitializer>& type) { type.Base<IAppInitializer>(); }
};

}  // namespace quillo
