/*
 * Adds the promotion classes that the engine must know to its type list, under one module.
 */
#include "promotion/OmniApi.h"
#include "promotion/SelfAD.h"
#include "promotion/SelfADWatchDog.h"

namespace rooms {

void promotion(engine::TypeList& types) {
    using namespace quillo;
    types.Module("game");
    types.Add<SelfADInitializer>();
    types.Add<SelfADOmniApi>();
    types.Add<SelfADWatchDog>();
}

}  // namespace rooms
