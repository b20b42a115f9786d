#pragma once

#include "base/Type.h"

namespace quillo {

// The functions of SelfAD. Other modules call them by name, without this header.
struct SelfADOmniApi {
    static void Describe(engine::Type<SelfADOmniApi>& type);
};

}  // namespace quillo
