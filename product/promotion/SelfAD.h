#pragma once

#include "core/AppInitializer.h"
#include "promotion/SelfADServices.h"

namespace quillo {

// Recommends the company's host app, an app that contains many of its games. It does so when the child has played as long as
// usual, and suggests to install the host app, to update it, or to open one of its games. Call ShowSelfAD, show what it
// returns, then call AcceptAD or RejectAD.
//
// Works only in domestic Chinese packages that are configured for it; elsewhere calls do nothing. After a refusal or an
// unfinished installation, recommendations pause for a while.
class SelfAD : public Thing {
public:
    static constexpr int MAX_FAIL_TIMES = 2;
    // Setting with the seconds played in the last launch; -1 once SelfADData has stored them.
    static constexpr const char* PLAY_TIME_KEY = "SELF_AD_PLAY_TIME";

    SelfAD();                                // uses the services in SelfADServiceProvider: set them before
    static void Init();                      // creates the instance
    static Ref<SelfAD> Ins() { return ins.get(); }

    bool IsAvailable() const;
    std::optional<SelfADLaunchData> GetLaunchData() const;    // data that another app passed when it started this one
    // Null: recommend nothing now; IsDefault(): the server has no fitting recommendation.
    std::optional<SelfADOutputData> ShowSelfAD();
    void AcceptAD(const std::vector<std::string>& pars = {});    // call when the child accepts: opens the host app, or a store
    void RejectAD(const std::vector<std::string>& pars = {});    // call when the child refuses

    // The games that this app itself contains. Other apps can recommend them.
    void AddModule(const std::string& name);
    void RemoveModule(const std::string& name);

    void RecordPlayTime();
    void CheckResetTimeData();               // call at each launch; after enough launches, a pause of the recommendations ends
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
