#pragma once

#include "base/Type.h"

namespace quillo {

// The recommendations for other modules, which call by name.
struct SelfADOmniApi {
    static void Describe(engine::Type<SelfADOmniApi>& type);
};

}  // namespace quillo
