#pragma once

#include "base/Type.h"

namespace quillo {

// The functions of SubPackageHandler. Other modules call them by name, without this header.
struct SubPackageHandlerOmniApi {
    static void Describe(engine::Type<SubPackageHandlerOmniApi>& type);
};

}  // namespace quillo
