#pragma once

#include "base/Type.h"

namespace quillo {

// Registers the functions of OMNI::Social (see facade/OMNI.h). They share pictures on social networks.
struct SocialOmniApi {
    static void Describe(engine::Type<SocialOmniApi>& type);
};

}  // namespace quillo
