#pragma once

#include "base/Type.h"

namespace quillo {

// Registers the functions of OMNI::SubPkgManager (see facade/OMNI.h). Call them when the child begins or ends a game.
struct SubPackageHandlerOmniApi {
    static void Describe(engine::Type<SubPackageHandlerOmniApi>& type);
};

}  // namespace quillo
