#pragma once

#include "base/Type.h"

// The account, the parental gate and the child's profile, callable by name from other modules.
namespace quillo {

struct GameCenterOmniApi {
    static void Describe(engine::Type<GameCenterOmniApi>& type);
};
struct ParentCenterDataOmniApi {
    static void Describe(engine::Type<ParentCenterDataOmniApi>& type);
};

}  // namespace quillo
