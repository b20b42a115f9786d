#include "lostway/CanvasManager.h"
#include "lostway/CarDrag.h"
#include "lostway/CarManager.h"
#include "lostway/CollierManager.h"
#include "lostway/GManager.h"
#include "lostway/GloabalManage.h"

namespace rooms {

void lostway(engine::TypeList& types) {
    using namespace police;
    types.Module("game");
    types.Add<CanvasManager>();
    types.Add<CarDrag>();
    types.Add<CarManager>();
    types.Add<CarMessage>();
    types.Add<CollierManager>();
    types.Add<CutScene>();
    types.Add<DetcetCollider>();
    types.Add<GManager>();
    types.Add<GloabalManage>();
    types.Add<NumTags>();
}

}  // namespace rooms
