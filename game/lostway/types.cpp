#include "lostway/CanvasManager.h"
#include "lostway/CollierManager.h"
#include "lostway/DragBlock.h"
#include "lostway/FruitManager.h"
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
    types.Add<DragBlock>();
    types.Add<FruitManager>();
    types.Add<GManager>();
    types.Add<GloabalManage>();
    types.Add<RussiaBlockManage>();
    types.Add<StoreManager>();
    types.Add<Tag>();
}

}  // namespace rooms
