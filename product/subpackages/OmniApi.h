#pragma once

#include "base/Type.h"

namespace quillo {

// SubPackageHandler, callable by name from other modules.
struct SubPackageHandlerOmniApi {
    static void Describe(engine::Type<SubPackageHandlerOmniApi>& type);
};

}  // namespace quillo
