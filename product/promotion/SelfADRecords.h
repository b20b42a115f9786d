#pragma once

#include "facade/FacadeRecords.h"

namespace quillo {

// This room's names for records that it shares with other modules.
using SelfADData = SelfADUniData;                // kept between launches
using SelfADServerData = SelfADServerUniData;    // a recommendation, as the server keeps it
using SelfADServerAudio = SelfADServerAudioUniData;
using SelfADOutputData = SelfADOutputUniData;    // a recommendation, as a game shows it
using SelfADOutputDataAudio = SelfADOutputUniDataAudio;
using SelfADLaunchData = SelfADLaunchUniData;    // what one app passes when it starts another
using SelfADType = SelfADUniDataType;

struct SelfADServerDataType {
    static constexpr const char* UPDATE = "1";     // there is a newer version
    static constexpr const char* REGULAR = "2";    // for the app as a whole
    static constexpr const char* MODULE = "3";     // for the game in it that child_code names
    static constexpr const char* INSTALL = "4";
};

// The games in an app, stored on the phone for the company's other apps.
struct SelfADConfigModule {
    std::string name;
    static void Describe(engine::Type<SelfADConfigModule>& type) { type.Field("name", &SelfADConfigModule::name); }
};
struct SelfADConfig {
    std::vector<SelfADConfigModule> availableModules;
    static void Describe(engine::Type<SelfADConfig>& type) {
        type.Field("availableModules", &SelfADConfig::availableModules);
    }
};

}  // namespace quillo
