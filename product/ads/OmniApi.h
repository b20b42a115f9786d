#pragma once

#include "base/Type.h"

namespace quillo {

// Functions for advertisements. Other modules call them by name, without this header.
struct AdsOmniApi {
    static void Describe(engine::Type<AdsOmniApi>& type);
};

}  // namespace quillo
