#pragma once

#include "base/Type.h"

// The `Describe` functions register what other modules can call through facade/OMNI.h: functions for the account, the parental
// gate and the child's profile.
namespace quillo {

struct GameCenterOmniApi {
    static void Describe(engine::Type<GameCenterOmniApi>& type);
};
struct ParentCenterDataOmniApi {
    static void Describe(engine::Type<ParentCenterDataOmniApi>& type);
};

}  // namespace quillo
