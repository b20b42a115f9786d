#pragma once

#include "base/Type.h"

namespace quillo {

// Analytics, callable by name from other modules.
struct UmengOmniApi {
    static void Describe(engine::Type<UmengOmniApi>& type);
};
struct ZephraOmniApi {
    static void Describe(engine::Type<ZephraOmniApi>& type);
};

}  // namespace quillo
