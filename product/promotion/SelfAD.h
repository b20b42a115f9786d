#pragma once

#include "core/AppInitializer.h"
#include "promotion/SelfADServices.h"

namespace quillo {

// Recommends the company's host app, which holds many of its games, when the child has played as long as usual: to install it,
// update it, or open one of its games. Call ShowSelfAD, show what it returns, then call AcceptAD or RejectAD.
//
// Works only in domestic Chinese packages that are configured for it; elsewhere calls do nothing. After a refusal or an
// unfinished installation, recommendations pause for a while.
class SelfAD : public Thing {
public:
    static constexpr int MAX_FAIL_TIMES = 2;
    static constexpr const char* PLAY_TIME_KEY = "SELF_AD_PLAY_TIME";    // seconds played; -1 once SelfADData has them

    SelfAD();                                // needs the services of SelfADServiceProvider
    static void Init();                      // creates the instance
    static Ref<SelfAD> Ins() { return ins.get(); }

    bool IsAvailable() const;
    std::optional<SelfADLaunchData> GetLaunchData() const;    // what another app passed when it started this one
    std::optional<SelfADOutputData> ShowSelfAD();             // null: not now; IsDefault(): none available
    void AcceptAD(const std::vector<std::string>& pars = {});
    void RejectAD(const std::vector<std::string>& pars = {});

    // The games in this app itself, which other apps can recommend.
    void AddModule(const std::string& name);
    void RemoveModule(const std::string& name);

    void RecordPlayTime();
    void CheckResetTimeData();               // call at each launch: counts down the pauses
    void Cleanup();

private:
    void LoadData();
    void SaveData();
    void OnApplicationPause(bool paused);

    bool IsTimeToShow() const;
    SelfADOutputData GetOutputData(SelfADType type);
    SelfADOutputData GetRegularData();
    SelfADOutputData GetProperDataFromModuleName(const std::string& name) const;
    const SelfADServerData* FirstOfType(const char* type) const;
    void CountFailure(uint8_t& failTimes, uint8_t& disableTimes, bool& disabled);
    void EndAD(bool accept);

    std::optional<SelfADConfig> GetSelfConfig() const;
    void SaveSelfConfig(const SelfADConfig& config) const;

    SelfADData _data;
    std::optional<SelfADOutputData> _session;    // the recommendation on the screen
    std::vector<SelfADServerData> _serverData;
    bool _acceptPending = false;                 // accepted, and the child has not come back yet
    inline static std::unique_ptr<SelfAD> ins;
};

class SelfADInitializer : public IAppInitializer {
public:
    void Initialize() override;
    static void Describe(Type<SelfADInitializer>& type) { type.Base<IAppInitializer>(); }
};

}  // namespace quillo
