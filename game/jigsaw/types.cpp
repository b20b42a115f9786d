/*
 * Registers the jigsaw's components in the engine's type list under the module "game"; helpers
 * such as PuzzleTable are missing because they are not components.
 */
#include "jigsaw/PuzzleSceneGameManager.h"
#include "jigsaw/PuzzleSceneUICameraController.h"

namespace rooms {

void jigsaw(engine::TypeList& types) {
    using namespace police::PuzzleScene;
    types.Module("game");
    types.Add<PuzzleExtension>();
    types.Add<PuzzleSceneGameManager>();
    types.Add<PuzzleScenePuzzleController>();
    types.Add<PuzzleScenePuzzleIndicationPieceController>();
    types.Add<PuzzleScenePuzzlePieceController>();
    types.Add<PuzzleSceneUICameraController>();
}

}  // namespace rooms
