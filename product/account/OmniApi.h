#pragma once

#include "base/Type.h"

// The account, the parents' question and the child's profile for other modules, which call by name.
namespace quillo {

struct GameCenterOmniApi {
    static void Describe(engine::Type<GameCenterOmniApi>& type);
};
struct ParentCenterDataOmniApi {
    static void Describe(engine::Type<ParentCenterDataOmniApi>& type);
};

}  // namespace quillo
