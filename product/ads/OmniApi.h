#pragma once

#include "base/Type.h"

namespace quillo {

// Advertisements, callable by name from other modules.
struct AdsOmniApi {
    static void Describe(engine::Type<AdsOmniApi>& type);
};

}  // namespace quillo
