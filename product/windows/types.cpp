/*
 * Adds the window and the Arabic text component to the engine's types under "game".
 */
#include "windows/ProductBasicWindow.h"
#include "windows/QuibArabianTextSupport.h"

namespace rooms {

void windows(engine::TypeList& types) {
    using namespace quillo;
    types.Module("game");
    types.Add<ProductBasicWindow>();
    types.Add<QuibArabianTextSupport>();
}

}  // namespace rooms
