#pragma once

#include "base/Type.h"

namespace quillo {

// The statistics for other modules, which call by name. All of it is Analytics' work.
struct UmengOmniApi {
    static void Describe(engine::Type<UmengOmniApi>& type);
};
struct ZephraOmniApi {
    static void Describe(engine::Type<ZephraOmniApi>& type);
};

}  // namespace quillo
