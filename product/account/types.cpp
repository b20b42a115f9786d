/*
 * Adds the account types to the engine's type list under the module name "game", so the engine can
 * find them.
 */
#include "account/OmniApi.h"
#include "account/ParentVerification.h"
#include "account/PluginGameCenterExt.h"

namespace rooms {

void account(engine::TypeList& types) {
    using namespace quillo;
    types.Module("game");
    types.Add<GameCenterOmniApi>();
    types.Add<ParentCenterDataOmniApi>();
    types.Add<ParentVerification>();
    types.Add<PluginGameCenterExtInitializer>();
}

}  // namespace rooms
