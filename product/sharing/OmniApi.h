#pragma once

#include "base/Type.h"

namespace quillo {

// `Describe` registers the functions that other modules call through facade/OMNI.h to share pictures on social networks.
struct SocialOmniApi {
    static void Describe(engine::Type<SocialOmniApi>& type);
};

}  // namespace quillo
