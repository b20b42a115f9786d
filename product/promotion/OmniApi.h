#pragma once

#include "base/Type.h"

namespace quillo {

// `Describe` registers the functions that other modules call through facade/OMNI.h to recommend the company's other apps.
struct SelfADOmniApi {
    static void Describe(engine::Type<SelfADOmniApi>& type);
};

}  // namespace quillo
