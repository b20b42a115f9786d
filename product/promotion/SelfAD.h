#pragma once

#include "core/AppInitializer.h"
#include "promotion/SelfADServices.h"

namespace quillo {

// Recommends the company's host app, which contains many games: to install it, to update it, or to open one of its games. A
// recommendation is due when the child has played as long as the average of the last two launches. Call ShowSelfAD, show what
// it returns, then call AcceptAD or RejectAD.
//
// Works only in domestic Chinese packages with the setting `pavilo`; elsewhere calls do nothing. After a refusal or an
// unfinished installation, recommendations pause for a while.
class SelfAD : public Thing {
public:
    static constexpr int MAX_FAIL_TIMES = 2;
    // Name of the setting that stores the play time of the last launch in seconds; -1 once SelfADData contains this time.
    static constexpr const char* PLAY_TIME_KEY = "SELF_AD_PLAY_TIME";

    SelfAD();                                // uses the services in SelfADServiceProvider: set them before
    static void Init();                      // creates the instance
    static Ref<SelfAD> Ins() { return ins.get(); }

    bool IsAvailable() const;
    std::optional<SelfADLaunchData> GetLaunchData() const;    // data that another app passed when it started this one
    // Returns the recommendation to show, or nullopt if no recommendation is due now. If the server has sent no suitable
    // recommendation, returns an empty record, whose IsDefault() is true.
    std::optional<SelfADOutputData> ShowSelfAD();
    void AcceptAD(const std::vector<std::string>& pars = {});    // call when the child accepts: opens the host app, or a store
    void RejectAD(const std::vector<std::string>& pars = {});    // call when the child refuses

    // Add or remove a game in the list of this app's games. The company's other apps read the list to recommend these games.
    void AddModule(const std::string& name);
    void RemoveModule(const std::string& name);

    void RecordPlayTime();                   // called when the game leaves the screen or ends: stores the play time so far
    void CheckResetTimeData();               // call at each launch: counts the launches until recommendations resume
    void Cleanup();                          // forgets the current recommendation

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
    bool _acceptPending = false;                 // the child has accepted, and has not returned to this app yet
    inline static std::unique_ptr<SelfAD> ins;
};

class SelfADInitializer : public IAppInitializer {
public:
    void Initialize() override;
    static void Describe(Type<SelfADInitializer>& type) { type.Base<IAppInitializer>(); }
};

}  // namespace quillo
