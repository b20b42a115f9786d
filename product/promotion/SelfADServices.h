#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "base/Date.h"
#include "promotion/SelfADRecords.h"
#include "world/Event.h"

namespace quillo {

using namespace engine;

// The three services that SelfAD uses. Each can be replaced.

class ISelfADWatchDog {
public:
    virtual ~ISelfADWatchDog() = default;
    virtual float UpTime() const = 0;         // seconds that the child has played since the start
    virtual Date CurrentTime() const = 0;     // on the phone's clock
    Event<bool> AppPause;                     // true: into the background
    Event<> AppQuit;
};

// Information about the promoted app ("target") and this one ("self"). An app's key is its package name.
class ISelfADAppInfo {
public:
    virtual ~ISelfADAppInfo() = default;
    virtual std::string TargetAppKey() = 0;
    virtual std::string TargetAppNumID() = 0;    // its number in the store
    virtual std::string SelfAppKey() = 0;
    virtual bool IsAppInstalled(const std::string& key) = 0;
    virtual bool IsAppUpToDate(const std::string& key, const std::vector<SelfADServerData>& serverData) = 0;
    virtual bool IsAppVersionTooOld(const std::string& key) = 0;    // to open one of its games directly
};

class ISelfADDataService {
public:
    using ServerDataLoaded = std::function<void(const std::vector<SelfADServerData>& records)>;
    virtual ~ISelfADDataService() = default;
    virtual std::optional<SelfADConfig> LoadConfig(const std::string& appKey) = 0;
    virtual void SaveConfig(const std::string& appKey, const SelfADConfig& config) = 0;
    virtual SelfADData LoadData() = 0;           // a new record if none is stored
    virtual void SaveData(const SelfADData& data) = 0;
    virtual void LoadServerData(const std::string& targetAppKey, ServerDataLoaded onComplete) = 0;
};

struct SelfADServiceProvider {
    inline static Ref<ISelfADWatchDog> WatchDog;
    inline static std::shared_ptr<ISelfADAppInfo> AppInfo;
    inline static std::shared_ptr<ISelfADDataService> DataService;
};

}  // namespace quillo
