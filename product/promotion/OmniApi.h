#pragma once

#include "base/Type.h"

namespace quillo {

// Registers the functions of OMNI::SelfAD (see facade/OMNI.h). They recommend another app of the company.
struct SelfADOmniApi {
    static void Describe(engine::Type<SelfADOmniApi>& type);
};

}  // namespace quillo
