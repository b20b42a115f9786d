#pragma once

#include "base/Type.h"

namespace quillo {

// Registers the functions of OMNI::Umeng (see facade/OMNI.h). They report usage statistics to the service Umeng.
struct UmengOmniApi {
    static void Describe(engine::Type<UmengOmniApi>& type);
};
// Registers the functions of OMNI::Zephra. They report usage statistics to the company's own service.
struct ZephraOmniApi {
    static void Describe(engine::Type<ZephraOmniApi>& type);
};

}  // namespace quillo
