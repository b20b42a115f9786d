#pragma once

#include "base/Type.h"

namespace quillo {

// `Describe` registers the functions that other modules call through facade/OMNI.h when the child begins or ends a game.
struct SubPackageHandlerOmniApi {
    static void Describe(engine::Type<SubPackageHandlerOmniApi>& type);
};

}  // namespace quillo
