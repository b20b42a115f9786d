#include "lostway/CanvasManager.h"
#include "lostway/CollierManager.h"
#include "lostway/GManager.h"
#include "lostway/FindFather.h"
#include "lostway/GloabalManage.h"
#include "lostway/LoseWay.h"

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
    types.Add<LoseWayFindParent>();
    types.Add<LoseWayGetOff>();
    types.Add<LoseWayMap>();
    types.Add<LoseWayMoveToMap>();
}

}  // namespace rooms
