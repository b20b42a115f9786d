#pragma once

#include "base/Type.h"

namespace quillo {

// SelfAD, callable by name from other modules.
struct SelfADOmniApi {
    static void Describe(engine::Type<SelfADOmniApi>& type);
};

}  // namespace quillo
