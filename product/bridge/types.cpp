/*
 * Registers two types with the engine's type list under the module "game".
 */
#include "bridge/OmniApi.h"
#include "bridge/Switches.h"

namespace rooms {

void bridge(engine::TypeList& types) {
    using namespace quillo;
    types.Module("game");
    types.Add<GlobalOmniApi>();
    types.Add<QLProductSwitches>();
}

}  // namespace rooms
