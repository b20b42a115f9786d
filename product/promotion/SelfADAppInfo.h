#pragma once

#include "promotion/SelfADServices.h"

namespace quillo {

// Reads the data of the promoted app and of this app from the configuration and the phone.
class SelfADAppInfo : public ISelfADAppInfo {
public:
    std::string TargetAppKey() override;
    std::string TargetAppNumID() override;
    std::string SelfAppKey() override;
    bool IsAppInstalled(const std::string& key) override;
    bool IsAppUpToDate(const std::string& key, const std::vector<SelfADServerData>& serverData) override;
    bool IsAppVersionTooOld(const std::string& key) override;

private:
    std::string _targetApp, _targetAppNumID;    // cached results of TargetAppKey and TargetAppNumID
};

}  // namespace quillo
