#pragma once

#include "base/Type.h"

namespace quillo {

// Registers the functions of OMNI::Ads (see facade/OMNI.h). They show and hide advertisements.
struct AdsOmniApi {
    static void Describe(engine::Type<AdsOmniApi>& type);
};

}  // namespace quillo
