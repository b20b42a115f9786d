#pragma once

#include "base/Type.h"

namespace quillo {

// `Describe` registers the functions of SelfAD that other modules can call through facade/OMNI.h.
struct SelfADOmniApi {
    static void Describe(engine::Type<SelfADOmniApi>& type);
};

}  // namespace quillo
