#pragma once

#include "base/Type.h"

namespace quillo {

// The phone's store of texts for other modules, which call by name.
struct GlobalOmniApi {
    static void Describe(engine::Type<GlobalOmniApi>& type);
};

}  // namespace quillo
