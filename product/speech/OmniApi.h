#pragma once

#include "base/Type.h"

namespace quillo {

// SpeechEval, callable by name from other modules.
struct SpeechEvalOmniApi {
    static void Describe(engine::Type<SpeechEvalOmniApi>& type);
};

}  // namespace quillo
