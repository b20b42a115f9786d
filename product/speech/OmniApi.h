#pragma once

#include "base/Type.h"

namespace quillo {

// `Describe` registers the functions of SpeechEval that other modules can call through facade/OMNI.h.
struct SpeechEvalOmniApi {
    static void Describe(engine::Type<SpeechEvalOmniApi>& type);
};

}  // namespace quillo
