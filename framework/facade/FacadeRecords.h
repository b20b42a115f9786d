#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "base/Type.h"

// Records that modules pass to each other through OMNI (see OMNI.h). Because they are declared here, no module needs the
// headers of another. The fields keep their names in JSON.
namespace quillo {

enum class SelfADUniDataType { Regular = 0, Install = 1, Update = 2 };

enum class ParentCenterVerifyType {
    ParentVerify = 1, ParentCenterVerify = 2, WifiVerify = 3, KidVerify = 4, WelcomeRe = 5, WifiVerifyNoSound = 6
};

enum class OmniApiSocialPlatform { SINA = 1, QZONE = 6, WEIXIN = 22, WEIXIN_CIRCLE = 23, QQ = 24 };

// Data from another app that has started this one: the package name of that app, and the name of the game to open here.
struct SelfADLaunchUniData {
    std::string fromAppKey, subPackageName;
    static void Describe(engine::Type<SelfADLaunchUniData>& type);
};

struct SelfADOutputUniDataAudio {
    std::string content, url;
    static void Describe(engine::Type<SelfADOutputUniDataAudio>& type);
};

// A recommendation of another app of the company, shown in this app.
struct SelfADOutputUniData {
    SelfADUniDataType adType = SelfADUniDataType::Regular;
    std::string icon;
    std::vector<SelfADOutputUniDataAudio> audio;
    std::string moduleName;

    bool IsDefault() const { return icon.empty() && audio.empty(); }
    static void Describe(engine::Type<SelfADOutputUniData>& type);
};

// Data about recommendations that is saved for the next start of the app.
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

// The server's data about one recommended app.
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
