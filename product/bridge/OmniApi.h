#pragma once

#include "base/Type.h"

namespace quillo {

// The phone's key store, callable by name from other modules.
struct GlobalOmniApi {
    static void Describe(engine::Type<GlobalOmniApi>& type);
};

}  // namespace quillo
