#pragma once

#include "base/Type.h"

namespace quillo {

// Social, callable by name from other modules.
struct SocialOmniApi {
    static void Describe(engine::Type<SocialOmniApi>& type);
};

}  // namespace quillo
