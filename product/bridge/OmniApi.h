#pragma once

#include "base/Type.h"

namespace quillo {

// Registers the functions OMNI::Global::KeyChainSet, KeyChainGet and KeyChainDel (see facade/OMNI.h). They store texts on the
// phone.
struct GlobalOmniApi {
    static void Describe(engine::Type<GlobalOmniApi>& type);
};

}  // namespace quillo
