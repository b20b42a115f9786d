#pragma once

#include "base/Type.h"

namespace quillo {

// Registers the functions of OMNI::GameCenter (see facade/OMNI.h): the parental gate, and the parents' account with its cloud
// save.
struct GameCenterOmniApi {
    static void Describe(engine::Type<GameCenterOmniApi>& type);
};
// Registers the functions of OMNI::ParentCenterData: the child's name and age.
struct ParentCenterDataOmniApi {
    static void Describe(engine::Type<ParentCenterDataOmniApi>& type);
};

}  // namespace quillo
