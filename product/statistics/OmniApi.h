#pragma once

#include "base/Type.h"

namespace quillo {

// The functions of Analytics. Other modules call them by name, without this header.
struct UmengOmniApi {
    static void Describe(engine::Type<UmengOmniApi>& type);
};
struct ZephraOmniApi {
    static void Describe(engine::Type<ZephraOmniApi>& type);
};

}  // namespace quillo
