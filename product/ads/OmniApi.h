#pragma once

#include "base/Type.h"

namespace quillo {

// Advertisements for other modules, which call by name.
struct AdsOmniApi {
    static void Describe(engine::Type<AdsOmniApi>& type);
};

}  // namespace quillo
