#pragma once

#include "base/Type.h"

namespace quillo {

// Listening to a child that reads aloud, for other modules, which call by name.
struct SpeechEvalOmniApi {
    static void Describe(engine::Type<SpeechEvalOmniApi>& type);
};

}  // namespace quillo
