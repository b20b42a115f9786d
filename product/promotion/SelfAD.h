#pragma once

#include "core/AppInitializer.h"
#include "promotion/SelfADServices.h"

namespace quillo {

// Recommends the maker's host app, which holds many of its games, to a child who has played for as long as usual: to
// install it, to update it, or to open it at one of its games. A caller asks for a slot and shows it, then says whether
// the child took it.
//
// Only in packages for home, in Chinese, that are configured for it; elsewhere every call does nothing. What the child
// refuses, or takes without going through with it, is not recommended again for a while.
class SelfAD : public Thing {
public:
    static constexpr int MAX_FAIL_TIMES = 2;
    static constexpr const char* PLAY_TIME_KEY = "SELF_AD_PLAY_TIME";    // of this launch so far; -1 once it is in the record

    SelfAD();                                // the three services are there
    static void Init();                      // makes the instance of the program, once
    static Ref<SelfAD> Ins() { return ins.get(); }

    bool IsAvailable() const;
    std::optional<SelfADLaunchData> GetLaunchData() const;    // with what another app has started this one
    std::optional<SelfADOutputData> ShowSelfAD();             // the slot to show; one with nothing in it IsDefault()
    void AcceptAD(const std::vector<std::string>& pars = {});
    void RejectAD(const std::vector<std::string>& pars = {});

    // The games that this app itself holds, for those who recommend it.
    void AddModule(const std::string& name);
    void RemoveModule(const std::string& name);

    void RecordPlayTime();
    void CheckResetTimeData();               // a new launch: gives most channels another chance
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
    std::optional<SelfADOutputData> _session;    // the slot that is being offered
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
