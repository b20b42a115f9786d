#pragma once

#include "facade/FacadeRecords.h"

namespace quillo {

// The records that other modules see too, as this one calls them.
using SelfADData = SelfADUniData;                // remembered from one day to the next
using SelfADServerData = SelfADServerUniData;    // a recommendation, as the server keeps it
using SelfADServerAudio = SelfADServerAudioUniData;
using SelfADOutputData = SelfADOutputUniData;    // a recommendation, as a game shows it: the slot
using SelfADOutputDataAudio = SelfADOutputUniDataAudio;
using SelfADLaunchData = SelfADLaunchUniData;    // with what one app starts the other
using SelfADType = SelfADUniDataType;

struct SelfADServerDataType {
    static constexpr const char* UPDATE = "1";     // there is a newer version
    static constexpr const char* REGULAR = "2";    // for the app as a whole
    static constexpr const char* MODULE = "3";     // for the game in it that child_code names
    static constexpr const char* INSTALL = "4";
};

// The games that an app holds, kept on the phone where the maker's other apps find them.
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
