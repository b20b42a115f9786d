#pragma once

#include "base/Type.h"

namespace quillo {

// `Describe` registers the functions of SubPackageHandler that other modules can call through facade/OMNI.h.
struct SubPackageHandlerOmniApi {
    static void Describe(engine::Type<SubPackageHandlerOmniApi>& type);
};

}  // namespace quillo
