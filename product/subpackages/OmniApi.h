#pragma once

#include "base/Type.h"

namespace quillo {

// When each of the games in the host app was played, for other modules, which call by name.
struct SubPackageHandlerOmniApi {
    static void Describe(engine::Type<SubPackageHandlerOmniApi>& type);
};

}  // namespace quillo
