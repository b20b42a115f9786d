#include "lostway/CanvasManager.h"
#include "lostway/CollierManager.h"
#include "lostway/GManager.h"
#include "lostway/GloabalManage.h"
#include "lostway/ShowWhichLight.h"
#include "lostway/TrafficManager.h"

namespace rooms {

void lostway(engine::TypeList& types) {
    using namespace police;
    types.Module("game");
    types.Add<CanvasManager>();
    types.Add<Colliderback>();
    types.Add<CollierManager>();
    types.Add<CutScene>();
    types.Add<DetcetCollider>();
    types.Add<GManager>();
    types.Add<GloabalManage>();
    types.Add<ShowWhichLight>();
    types.Add<TrafficManager>();
    types.Add<TraffictLight>();
    types.Add<dragtestred>();
}

}  // namespace rooms
