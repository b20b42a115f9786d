#include "promotion/SelfADDataService.h"

#include "bridge/ParentCenterData.h"
#include "core/AppSettings.h"
#include "core/BasicEntry.h"
#include "core/EasyCoroutine.h"
#include "core/QLJson.h"
#include "core/TimerSystem.h"
#include "server/QLServerDataExchange.h"

namespace quillo {
namespace {

// Returns nothing if the text is no such record.
template <class T> std::optional<T> Read(const std::string& json) {
    try {
        QLJsonObject stored = QLJson::Deserialize(json);
        if (stored.IsDictionary()) return stored.To<T>();
    } catch (const std::exception& exception) {
        ULog::Exception(exception);
    }
    return {};
}

}  // namespace

std::optional<SelfADConfig> SelfADDataService::LoadConfig(const std::string& appKey) {
    return Read<SelfADConfig>(KeyChainPrefs::GetKeyChain(KEY_CHAIN_PREFIX + GetSimplifiedAppKey(appKey)));
}
void SelfADDataService::SaveConfig(const std::string& appKey, const SelfADConfig& config) {
    KeyChainPrefs::SetKeyChain(KEY_CHAIN_PREFIX + GetSimplifiedAppKey(appKey), QLJson::Serialize(config));
}

SelfADData SelfADDataService::LoadData() {
    std::string stored = AppSettings::Current().GetString(APP_SETTINGS_KEY);
    if (!stored.empty()) ULog::Info("SelfAD Load Data:\n" + stored);
    return Read<SelfADData>(stored).value_or(SelfADData());
}
void SelfADDataService::SaveData(const SelfADData& data) {
    std::string stored = QLJson::Serialize(data);
    ULog::Info("SelfAD Save Data:\n" + stored);
    AppSettings::Current().SetValue(APP_SETTINGS_KEY, Any(stored));
}

void SelfADDataService::LoadServerData(const std::string& appKey, ServerDataLoaded onComplete) {
    serverDataRetryTimes = 0;
    onServerDataComplete = std::move(onComplete);
    targetAppKey = appKey;
    EasyCoroutine::Ins()->StopCoroutine(this);
    TimerSystem::RemoveTimer(this);
    Send();
}

void SelfADDataService::Send() { EasyCoroutine::Ins()->StartCoroutine(this, Ask()); }

Routine SelfADDataService::Ask() {
    std::string body = QLJson::Serialize(Data(Data::Map{{"app_key", targetAppKey}, {"platform", BasicEntry::IsIOSPlatform() ? 1 : 2}}));
    co_await QLServerDataExchange(
        "v4/version_notifi", body,
        [this](const std::vector<QLJsonObject>& data) {
            std::vector<SelfADServerData> records;
            for (const QLJsonObject& record : data)
                if (record.IsDictionary()) records.push_back(record.To<SelfADServerData>());
            targetAppKey.clear();
            if (ServerDataLoaded tell = std::exchange(onServerDataComplete, nullptr)) tell(records);
        },
        [this](const auto&) { Retry(); });
}

void SelfADDataService::Retry() {
    if (serverDataRetryTimes >= 3) return;
    serverDataRetryTimes++;
    TimerSystem::Timeout(this, 60.0f * float(serverDataRetryTimes), [this] { Send(); });
}

}  // namespace quillo
