/*
 * Registers the speech service and its OMNI functions in the module "game".
 */
#include "speech/OmniApi.h"
#include "speech/SpeechEval.h"

namespace rooms {

void speech(engine::TypeList& types) {
    using namespace quillo;
    types.Module("game");
    types.Add<SpeechEval>();
    types.Add<SpeechEvalOmniApi>();
}

}  // namespace rooms
