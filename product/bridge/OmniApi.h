#pragma once

#include "base/Type.h"

namespace quillo {

// `Describe` registers the functions of KeyChainPrefs that other modules can call through facade/OMNI.h.
struct GlobalOmniApi {
    static void Describe(engine::Type<GlobalOmniApi>& type);
};

}  // namespace quillo
