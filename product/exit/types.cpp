#include "exit/ImageAnimation.h"
#include "exit/PaviloEscapeWindow.h"

namespace rooms {

void exit(engine::TypeList& types) {
    using namespace quillo;
    types.Module("game");
    types.Add<ImageAnimation>();
    types.Add<PaviloEscape>();
    types.Add<PaviloEscapeClicker>();
    types.Add<PaviloEscapeNotZh>();
    types.Add<PaviloEscapeOnTitle>();
    types.Add<PaviloEscapeWindow>();
}

}  // namespace rooms
