#pragma once

#include "base/Type.h"

namespace quillo {

// `Describe` registers the functions for advertisements that other modules can call through facade/OMNI.h.
struct AdsOmniApi {
    static void Describe(engine::Type<AdsOmniApi>& type);
};

}  // namespace quillo
