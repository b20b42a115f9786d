#pragma once

#include "base/Type.h"

namespace quillo {

// The functions of SpeechEval. Other modules call them by name, without this header.
struct SpeechEvalOmniApi {
    static void Describe(engine::Type<SpeechEvalOmniApi>& type);
};

}  // namespace quillo
