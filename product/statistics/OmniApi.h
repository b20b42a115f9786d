#pragma once

#include "base/Type.h"

namespace quillo {

// The `Describe` functions register what other modules call through facade/OMNI.h to report usage statistics.
struct UmengOmniApi {
    static void Describe(engine::Type<UmengOmniApi>& type);
};
struct ZephraOmniApi {
    static void Describe(engine::Type<ZephraOmniApi>& type);
};

}  // namespace quillo
