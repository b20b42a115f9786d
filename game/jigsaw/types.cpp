#include "jigsaw/PuzzleSceneGameManager.h"

namespace rooms {

void jigsaw(engine::TypeList& types) {
    using namespace police::PuzzleScene;
    types.Module("game");
    types.Add<PuzzleSceneGameManager>();
}

}  // namespace rooms
