/*
 * A test sets the public fields to steer SelfAD and reads back what SelfAD saved. A field can
 * change between two calls, and the next call sees the new value.
 */
#pragma once

#include "promotion/SelfADServices.h"

// Mocks of the three services that SelfAD uses. They return what a test has set.
namespace quillo {

class MockSelfADWatchDog : public Thing, public ISelfADWatchDog {
public:
    float upTime = 0;
    Date currentTime;
    float UpTime() const override { return upTime; }
    Date CurrentTime() const override { return currentTime; }
    void Pause(bool state) { AppPause.Raise(state); }
    void Quit() { AppQuit.Raise(); }
};

class MockSelfADAppInfo : public ISelfADAppInfo {
public:
    std::string selfAppKey, targetAppKey, targetAppNumID, targetAppIcon;
    bool appInstalled = false, appUpToDate = false, isTooOld = false;
    std::string TargetAppKey() override { return targetAppKey; }
    std::string TargetAppNumID() override { return targetAppNumID; }
    std::string SelfAppKey() override { return selfAppKey; }
    // The key is ignored here and in the next two methods: one flag answers for whichever app is
    // asked about.
    bool IsAppInstalled(const std::string&) override { return appInstalled; }
    bool IsAppUpToDate(const std::string&, const std::vector<SelfADServerData>&) override { return appUpToDate; }
    bool IsAppVersionTooOld(const std::string&) override { return isTooOld; }
};

class MockSelfADDataService : public ISelfADDataService {
public:
    std::map<std::string, SelfADConfig> dict;
    SelfADData data;
    std::vector<SelfADServerData> serverData;
    std::optional<SelfADConfig> LoadConfig(const std::string& appKey) override {
        auto known = dict.find(appKey);
        // An unknown key gives nullopt, not an empty list. Using find instead of dict[appKey]
        // keeps a mere question from adding an entry.
        return known == dict.end() ? std::nullopt : std::optional(known->second);
    }
    void SaveConfig(const std::string& appKey, const SelfADConfig& config) override { dict[appKey] = config; }
    SelfADData LoadData() override { return data; }
    void SaveData(const SelfADData& saved) override { data = saved; }
    // Answers before it returns and ignores the target key, so a test need not wait. Code that
    // passes a callback must cope with being called back at once.
    void LoadServerData(const std::string&, ServerDataLoaded onComplete) override { if (onComplete) onComplete(serverData); }
};

}  // namespace quillo
