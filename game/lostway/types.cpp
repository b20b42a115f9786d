#include "lostway/CanvasManager.h"
#include "lostway/CollierManager.h"
#include "lostway/GManager.h"
#include "lostway/GloabalManage.h"

namespace rooms {

void lostway(engine::TypeList& types) {
    using namespace police;
    types.Module("game");
    types.Add<CanvasManager>();
    types.Add<CollierManager>();
    types.Add<CutScene>();
    types.Add<DetcetCollider>();
    types.Add<GManager>();
    types.Add<GloabalManage>();
}

}  // namespace rooms
