#pragma once

#include "base/Type.h"

namespace quillo {

// `Describe` registers the functions that other modules can call through facade/OMNI.h: they store texts on the phone.
struct GlobalOmniApi {
    static void Describe(engine::Type<GlobalOmniApi>& type);
};

}  // namespace quillo
