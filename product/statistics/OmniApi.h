#pragma once

#include "base/Type.h"

namespace quillo {

// The `Describe` functions register the functions of Analytics that other modules can call through facade/OMNI.h.
struct UmengOmniApi {
    static void Describe(engine::Type<UmengOmniApi>& type);
};
struct ZephraOmniApi {
    static void Describe(engine::Type<ZephraOmniApi>& type);
};

}  // namespace quillo
