#pragma once

#include "base/Type.h"

namespace quillo {

// Registers the functions of OMNI::SpeechEval (see facade/OMNI.h). They score how well a child reads aloud.
struct SpeechEvalOmniApi {
    static void Describe(engine::Type<SpeechEvalOmniApi>& type);
};

}  // namespace quillo
