#pragma once

#include "base/Type.h"

namespace quillo {

// Sharing for other modules, which call by name.
struct SocialOmniApi {
    static void Describe(engine::Type<SocialOmniApi>& type);
};

}  // namespace quillo
