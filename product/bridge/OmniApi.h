#pragma once

#include "base/Type.h"

namespace quillo {

// Functions for the phone's key store. Other modules call them by name, without this header.
struct GlobalOmniApi {
    static void Describe(engine::Type<GlobalOmniApi>& type);
};

}  // namespace quillo
