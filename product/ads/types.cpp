/*
 * Registers the advertisement components and the functions for other modules, under the module
 * name "game".
 */
#include "ads/AdScreens.h"
#include "ads/OmniApi.h"

namespace rooms {

void ads(engine::TypeList& types) {
    using namespace quillo;
    types.Module("game");
    types.Add<AdsOmniApi>();
    types.Add<LoadingConfig>();
    types.Add<WelcomeConfig>();
}

}  // namespace rooms
