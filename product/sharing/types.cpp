/*
 * Adds the sharing functions to the type list's "game" module.
 */
#include "sharing/OmniApi.h"

namespace rooms {

void sharing(engine::TypeList& types) {
    using namespace quillo;
    types.Module("game");
    types.Add<SocialOmniApi>();
}

}  // namespace rooms
