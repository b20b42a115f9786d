/*
 * Builds an endless street with obstacles. ParkourRoadCreator lays three pieces, and each asks
 * ParkourObstacleCreator for a group of obstacles, which fills itself from a layout in
 * DataController. When the officer reaches a piece's exit, the piece and its group go back to
 * their pools and a new one is laid at the far end. Two counters carry the progress:
 * nextRoadPosition for the place and StaticManager::currentLevel for the layout.
 */
#include "chase/ParkourRoad.h"

#include "chase/ParkourGuide.h"
#include "chase/ParkourInputManager.h"
#include "memory/StaticManager.h"
#include "world/Tween.h"

namespace police::chase {

// --- Layouts ---

void keyvalue::Describe(Type<keyvalue>& type) {
    type.Field("type", &keyvalue::type);
    type.Field("prefabs", &keyvalue::prefabs);
}
void KeyValue::Describe(Type<KeyValue>& type) {
    type.Base<Table>();
    type.Field("_list", &KeyValue::_list);
}
void KeyValueConfigure::Describe(Type<KeyValueConfigure>& type) {
    type.Base<Table>();
    type.Field("keyValue", &KeyValueConfigure::keyValue);
}

void DataController::Describe(Type<DataController>& type) {
    type.Needs("_keyValue", &DataController::_keyValue);
    type.Needs("keyValue", &DataController::keyValue);
}

std::shared_ptr<Template> DataController::ChooseGeneratorPrefabs(ObstacleType name) const {
    // If a type is listed twice, the first entry counts.
    auto entry = std::ranges::find(_keyValue->_list, name, &keyvalue::type);
    return entry == _keyValue->_list.end() ? nullptr : entry->prefabs;
}

// --- Obstacles ---

void ParkourObstacleGroup::Init() {
    // Comes before the search below, so that the search covers whatever the generators have put
    // under this object.
    GeneratorObstacle();
    for (Ref<ParkourObstacle> slot : object->GetAllBelow<ParkourObstacle>(true))
        slot->Init(this, [this](ParkourObstacle& obstacle) { HitObstacleGroup(obstacle); });
}

void ParkourObstacleGroup::GeneratorObstacle() {
    // The counter is shared by all groups, so each Init takes the next layout, whichever piece it
    // is for.
    int id = ChaseRules::LayoutOf(StaticManager::currentLevel++, StaticManager::grade);
    const std::vector<Node>& layout = DataController::Instance()->ChooseWhichData(id).keyValue;
    // Node i goes to child i, so the order of the children matters, and each child used needs an
    // IGenerator. With 6 nodes and 4 children, the last 2 nodes are left out.
    for (size_t i = 0; i < std::min(layout.size(), size_t(object->ChildCount())); i++)
        object->Child(int(i))->Get<IGenerator>()->InitialGenerator(layout[i]);
}

void ParkourObstacleGroup::HitObstacleGroup(ParkourObstacle& obstacle) {
    // The pieces wait 1.2 s and shrink for 0.3 s, so they are gone at 1.5 s, when the next line
    // switches the slot off.
    for (const auto& piece : obstacle.ObstacleObject->Children()) ScaleTo(piece.get(), Vec3(0), 0.3f).After(1.2f);
    obstacle.After(RealSeconds(1.5), [&obstacle] { obstacle.object->SetActive(false); });
}

void ParkourObstacleCreator::Describe(Type<ParkourObstacleCreator>& type) {
    type.FullName("Vurodu.VivEr.ParkourObstacleCreator");
    type.Needs("ObstacleGroupPrefabs", &ParkourObstacleCreator::ObstacleGroupPrefabs);
}

Ref<Object> ParkourObstacleCreator::CreateObstacle(Vec3 position) {
    SpawnPool& pool = SpawnPool::Named("Obstacle");
    // The first piece is known only by its place, which must agree with the starting value of
    // ParkourRoadCreator::nextRoadPosition. If one changes, the other has to follow, or the
    // tutorial never appears.
    const bool isFirst = Same(position, {0, 0, -50});
    if (isFirst && !PlayerStorageData::HasGuideParkourBefore && StaticManager::grade < int(GameDifficultyEnum::Normal)) {
        After(RealSeconds(0.1), [] { ParkourInputManager::Instance()->SetActive(false); });
        Ref<Object> guide = pool.Spawn("障碍组引导", position);
        guide->Get<ParkourGuideObstacleGroup>()->Init();
        return guide;
    }
    int which = chance.Range(0, int(ObstacleGroupPrefabs.size()) - 1);
    // at() throws if no templates are set.
    Ref<Object> group = pool.Spawn(ObstacleGroupPrefabs.at(size_t(which)), position);
    // A group from the pool can still hold the obstacles of its last use, so it needs Init after
    // every Spawn.
    group->Get<ParkourObstacleGroup>()->Init();
    return group;
}

// --- The street ---

void ParkourRoadScript::Describe(Type<ParkourRoadScript>& type) {
    type.Field("Length", &ParkourRoadScript::Length);
    type.Needs("ExitTrigger", &ParkourRoadScript::ExitTrigger);
}

void ParkourRoadScript::Init(Ref<Object> obs, Thing* owner, Destroy roadDestroyCallBack) {
    // Set again each time the piece is used, so that obs is the group that stands on it now and
    // not an earlier one.
    ExitTrigger->SetEnterCallBack(owner, [this, obs, call = std::move(roadDestroyCallBack)](Collider& other) {
        // Other colliders can enter the trigger too; only the one tagged Runner counts as leaving
        // the piece.
        if (other.object->tag == Runner) call(object, obs);
    });
}

void ParkourRoadCreator::Describe(Type<ParkourRoadCreator>& type) {
    type.FullName("Vurodu.VivEr.ParkourRoadCreator");
    type.Needs("ObstacleCreator", &ParkourRoadCreator::ObstacleCreator);
    type.Needs("RoadPrefab", &ParkourRoadCreator::RoadPrefab);
    type.Field("nextRoadPosition", &ParkourRoadCreator::nextRoadPosition);
}

void ParkourRoadCreator::StartCreate() {
    // With a Length of 50 the pieces begin at -50, 0 and 50, and the next one will begin at 100.
    for (int i = 0; i < 3; i++) CreateRoad();
}

void ParkourRoadCreator::CreateRoad() {
    Ref<Object> road = SpawnPool::Named("Road").Spawn(RoadPrefab, {0, 0, nextRoadPosition});
    Ref<ParkourRoadScript> script = road->Get<ParkourRoadScript>();
    nextRoadPosition += script->Length;
    // Uses the road's own position, because nextRoadPosition already points to the piece after it.
    script->Init(ObstacleCreator->CreateObstacle(road->Position()), this,
                 [this](Ref<Object> left, Ref<Object> obstacle) { DestroyRoad(left, obstacle); });
}

void ParkourRoadCreator::DestroyRoad(Ref<Object> road, Ref<Object> obstacle) {
    // Piece and obstacles are returned before CreateRoad, so that the pools can hand them out
    // again at once. One goes and one comes, which keeps the number of pieces at three.
    SpawnPool::Named("Road").Despawn(road);
    ObstacleCreator->DestroyObstacle(obstacle);
    CreateRoad();
}

}  // namespace police::chase
