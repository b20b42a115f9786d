/*
 * Registers the components of the lost-way game with the engine's type list, in one function that
 * names the module first and then adds the types one by one. The headers above supply the class
 * declarations, so a new component needs both its header and its own Add() line here.
 */
#include "lostway/BlockDrop.h"
#include "lostway/CanvasManager.h"
#include "lostway/CarDrag.h"
#include "lostway/CarManager.h"
#include "lostway/CollierManager.h"
#include "lostway/DragBlock.h"
#include "lostway/DragButton.h"
#include "lostway/FindFather.h"
#include "lostway/FruitManager.h"
#include "lostway/GManager.h"
#include "lostway/GloabalManage.h"
#include "lostway/LoseWay.h"
#include "lostway/NumTags.h"
#include "lostway/Panels.h"
#include "lostway/RoadAnimals.h"
#include "lostway/RoadSide.h"
#include "lostway/ShowWhichLight.h"
#include "lostway/TalkScenes.h"
#include "lostway/TrafficManager.h"

namespace rooms {

void lostway(engine::TypeList& types) {
    using namespace police;
    types.Module("game");
    types.Add<BlockDrop>();
    types.Add<CanvasManager>();
    types.Add<CarBlock>();
    types.Add<CarBlocks>();
    types.Add<CarCallBack>();
    types.Add<CarDrag>();
    types.Add<CarManager>();
    types.Add<CarMessage>();
    types.Add<CarPosition>();
    types.Add<ColliderShowNpcBack>();
    types.Add<Colliderback>();
    types.Add<CollidersTrigger>();
    types.Add<CollierManager>();
    types.Add<CutScene>();
    types.Add<DetcetCollider>();
    types.Add<DragBlock>();
    types.Add<DragButton>();
    types.Add<FruitFinish>();
    types.Add<FruitManager>();
    types.Add<GFindFatherMap>();
    types.Add<GManager>();
    types.Add<GloabalManage>();
    types.Add<HideHouse>();
    types.Add<LoseWayFindParent>();
    types.Add<LoseWayGetOff>();
    types.Add<LoseWayMap>();
    types.Add<LoseWayMoveToMap>();
    types.Add<NpcAnimalManage>();
    types.Add<RussiaBlockManage>();
    types.Add<ScanCameraManager>();
    types.Add<ScreenFit>();
    types.Add<ShowOrHide>();
    types.Add<ShowWhichLight>();
    types.Add<StoreManager>();
    // The subclasses come before their base TalkScene, so the list doesn't follow inheritance.
    types.Add<SubCarScene>();
    types.Add<SubFruitScene>();
    types.Add<SubSceneManager>();
    // SceneryTest uses this type for a talk without lines.
    types.Add<SubTruckScene>();
    types.Add<Tag>();
    // The base is registered as well: its subclasses name it in Describe(), and SubSceneManager
    // looks up a talk by it. Its protected constructor means that a talk is created through a
    // subclass.
    types.Add<TalkScene>();
    types.Add<TrafficCallBack>();
    types.Add<TrafficManager>();
    types.Add<TraffictLight>();
    types.Add<TraffictManage>();
    types.Add<Truck>();
    // The names up to here are sorted with capitals before small letters, which puts this one
    // after Truck.
    types.Add<dragtestred>();
    types.Add<NumTags>();
}

}  // namespace rooms
