#pragma once

#include "base/Type.h"

// Functions for the account, the parental gate and the child's profile. Other modules call them by name, without this header.
namespace quillo {

struct GameCenterOmniApi {
    static void Describe(engine::Type<GameCenterOmniApi>& type);
};
struct ParentCenterDataOmniApi {
    static void Describe(engine::Type<ParentCenterDataOmniApi>& type);
};

}  // namespace quillo
