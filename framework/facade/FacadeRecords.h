#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "base/Type.h"

// Records that modules exchange through OMNI, so that a caller needs no type of the called module. The names of the fields are
// also those of the JSON members.
namespace quillo {

enum class SelfADUniDataType { Regular = 0, Install = 1, Update = 2 };

enum class ParentCenterVerifyType {
    ParentVerify = 1, ParentCenterVerify = 2, WifiVerify = 3, KidVerify = 4, WelcomeRe = 5, WifiVerifyNoSound = 6
};

enum class OmniApiSocialPlatform { SINA = 1, QZONE = 6, WEIXIN = 22, WEIXIN_CIRCLE = 23, QQ = 24 };

// Passed by an app that starts this one: the key of that app, and the name of the game to open.
struct SelfADLaunchUniData {
    std::string fromAppKey, subPackageName;
    static void Describe(engine::Type<SelfADLaunchUniData>& type);
};

struct SelfADOutputUniDataAudio {
    std::string content, url;
    static void Describe(engine::Type<SelfADOutputUniDataAudio>& type);
};

// What this app shows to recommend another app of the company.
struct SelfADOutputUniData {
    SelfADUniDataType adType = SelfADUniDataType::Regular;
    std::string icon;
    std::vector<SelfADOutputUniDataAudio> audio;
    std::string moduleName;

    bool IsDefault() const { return icon.empty() && audio.empty(); }
    static void Describe(engine::Type<SelfADOutputUniData>& type);
};

// What is saved about recommendations between launches.
struct SelfADUniData {
    bool normalChannelDisabled = false, installChannelDisabled = false, updateChannelDisabled = false;
    uint8_t installChannelDisableTimes = 0, updateChannelDisableTimes = 0;
    std::vector<float> averagePlayTimes;
    uint8_t installFailTimes = 0, updateFailTimes = 0, jumpFailTimes = 0;
    int16_t lastJumpModuleIndex = 0;
    int holidayIndex = -1;
    static void Describe(engine::Type<SelfADUniData>& type);
};

struct SelfADServerAudioUniData {
    std::string url, content, name;
    static void Describe(engine::Type<SelfADServerAudioUniData>& type);
};

// What the server sends about one recommended app.
struct SelfADServerUniData {
    std::string logo;
    uint32_t starttime = 0;
    std::string type;
    uint32_t endtime = 0;
    std::string version, update_time, child_code, app_name;
    std::vector<SelfADServerAudioUniData> audio;
    static void Describe(engine::Type<SelfADServerUniData>& type);
};

}  // namespace quillo
