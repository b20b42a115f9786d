#pragma once

#include "promotion/SelfADServices.h"
#include "world/Routine.h"

namespace quillo {

// Stores the data of SelfAD in AppSettings. Stores the list of each app's games (SelfADConfig) with KeyChainPrefs, where all
// apps of the company can read it. If a request to the server for recommendations fails, repeats it up to three times.
class SelfADDataService : public Thing, public ISelfADDataService {
public:
    static constexpr const char* APP_SETTINGS_KEY = "pavilo_self_ad";
    static constexpr const char* KEY_CHAIN_PREFIX = "pavilo_selfad_3d_";

    std::optional<SelfADConfig> LoadConfig(const std::string& appKey) override;
    void SaveConfig(const std::string& appKey, const SelfADConfig& config) override;
    SelfADData LoadData() override;
    void SaveData(const SelfADData& data) override;
    void LoadServerData(const std::string& targetAppKey, ServerDataLoaded onComplete) override;

private:
    void Send();
    Routine Ask();
    void Retry();
    static std::string GetSimplifiedAppKey(const std::string& appKey) { return appKey.substr(appKey.rfind('.') + 1); }

    int serverDataRetryTimes = 0;
    ServerDataLoaded onServerDataComplete;
    std::string targetAppKey;
};

}  // namespace quillo
