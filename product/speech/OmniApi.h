#pragma once

#include "base/Type.h"

namespace quillo {

// `Describe` registers the functions that other modules call through facade/OMNI.h to score how well a child reads aloud.
struct SpeechEvalOmniApi {
    static void Describe(engine::Type<SpeechEvalOmniApi>& type);
};

}  // namespace quillo
