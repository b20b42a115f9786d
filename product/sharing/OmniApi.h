#pragma once

#include "base/Type.h"

namespace quillo {

// `Describe` registers the functions of Social that other modules can call through facade/OMNI.h.
struct SocialOmniApi {
    static void Describe(engine::Type<SocialOmniApi>& type);
};

}  // namespace quillo
