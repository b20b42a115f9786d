#pragma once

#include "facade/FacadeRecords.h"

namespace quillo {

// Short names for records that SelfAD shares with other modules.
using SelfADData = SelfADUniData;                // play times and failed recommendations, saved between launches
using SelfADServerData = SelfADServerUniData;    // a recommendation that the server has sent
using SelfADServerAudio = SelfADServerAudioUniData;
using SelfADOutputData = SelfADOutputUniData;    // icon and spoken texts of the recommendation that the game shows
using SelfADOutputDataAudio = SelfADOutputUniDataAudio;
using SelfADLaunchData = SelfADLaunchUniData;    // what one app passes when it starts another
using SelfADType = SelfADUniDataType;

// Values of SelfADServerData::type: what the server recommends. The host app is the company's app that contains many games.
struct SelfADServerDataType {
    static constexpr const char* UPDATE = "1";     // to update the host app
    static constexpr const char* REGULAR = "2";    // to open the host app, but none of its games
    static constexpr const char* MODULE = "3";     // to open one game in the host app; `child_code` names the game
    static constexpr const char* INSTALL = "4";    // to install the host app
};

// A game that an app contains.
struct SelfADConfigModule {
    std::string name;
    static void Describe(engine::Type<SelfADConfigModule>& type) { type.Field("name", &SelfADConfigModule::name); }
};
// The list of an app's games, stored on the phone for the company's other apps.
struct SelfADConfig {
    std::vector<SelfADConfigModule> availableModules;
    static void Describe(engine::Type<SelfADConfig>& type) {
        type.Field("availableModules", &SelfADConfig::availableModules);
    }
};

}  // namespace quillo
