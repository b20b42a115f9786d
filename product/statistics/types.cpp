/*
 * Registers the module's two interfaces, so that other modules find them by name.
 */
#include "statistics/OmniApi.h"

namespace rooms {

void statistics(engine::TypeList& types) {
    using namespace quillo;
    types.Module("game");
    types.Add<UmengOmniApi>();
    types.Add<ZephraOmniApi>();
}

}  // namespace rooms
