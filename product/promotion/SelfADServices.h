#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "base/Date.h"
#include "promotion/SelfADRecords.h"
#include "world/Event.h"

namespace quillo {

using namespace engine;

// Measures time. SelfAD, which recommends another app of the company, uses this service and the next two; tests replace them
// by mocks.
class ISelfADWatchDog {
public:
    virtual ~ISelfADWatchDog() = default;
    virtual float UpTime() const = 0;         // seconds that the child has played since the start of the program
    virtual Date CurrentTime() const = 0;     // date and time of the phone's clock
    Event<bool> AppPause;    // raised with true when the game goes into the background, with false when it returns
    Event<> AppQuit;                          // raised when the game ends
};

// Information about the promoted app ("target") and this app ("self"). An app's key is its package name.
class ISelfADAppInfo {
public:
    virtual ~ISelfADAppInfo() = default;
    virtual std::string TargetAppKey() = 0;
    virtual std::string TargetAppNumID() = 0;    // number of the promoted app in the store
    virtual std::string SelfAppKey() = 0;
    virtual bool IsAppInstalled(const std::string& key) = 0;
    virtual bool IsAppUpToDate(const std::string& key, const std::vector<SelfADServerData>& serverData) = 0;
    // Returns true if the app `key` is so old that it can be started, but cannot be told which of its games to open.
    virtual bool IsAppVersionTooOld(const std::string& key) = 0;
};

// Stores the data of SelfAD, and loads recommendations from the server.
class ISelfADDataService {
public:
    using ServerDataLoaded = std::function<void(const std::vector<SelfADServerData>& records)>;
    virtual ~ISelfADDataService() = default;
    virtual std::optional<SelfADConfig> LoadConfig(const std::string& appKey) = 0;
    virtual void SaveConfig(const std::string& appKey, const SelfADConfig& config) = 0;
    virtual SelfADData LoadData() = 0;           // the stored data; if none is stored, new data
    virtual void SaveData(const SelfADData& data) = 0;
    // Calls onComplete when the server has answered: perhaps minutes later, or never.
    virtual void LoadServerData(const std::string& targetAppKey, ServerDataLoaded onComplete) = 0;
};

// The services that SelfAD uses. SelfADInitializer sets them.
struct SelfADServiceProvider {
    inline static Ref<ISelfADWatchDog> WatchDog;
    inline static std::shared_ptr<ISelfADAppInfo> AppInfo;
    inline static std::shared_ptr<ISelfADDataService> DataService;
};

}  // namespace quillo
