#pragma once

#include "chase/ParkourObstacle.h"
#include "world/SpawnPool.h"

namespace police::chase {

// The template for a type of obstacle.
struct keyvalue {
    ObstacleType type{};
    std::shared_ptr<Template> prefabs;
    static void Describe(Type<keyvalue>& type);
};
class KeyValue : public Table {
public:
    std::vector<keyvalue> _list;
    static void Describe(Type<KeyValue>& type);
};

// A layout: what stands on one piece of the street.
class KeyValueConfigure : public Table {
public:
    std::vector<Node> keyValue;
    static void Describe(Type<KeyValueConfigure>& type);
};

// Holds the obstacles' templates and the layouts.
class DataController : public Singleton<DataController> {
public:
    std::shared_ptr<KeyValue> _keyValue;
    std::vector<std::shared_ptr<KeyValueConfigure>> keyValue;    // the layouts, easiest first

    const KeyValueConfigure& ChooseWhichData(int id) const { return *keyValue.at(size_t(id)); }
    std::shared_ptr<Template> ChooseGeneratorPrefabs(ObstacleType name) const;    // null if not found
    static void Describe(Type<DataController>& type);
};

// The obstacles of one piece of the street. Init() replaces them with those of the next layout.
class ParkourObstacleGroup : public Component {
public:
    void Init();
    static void Describe(Type<ParkourObstacleGroup>& type) { type.FullName("Vurodu.VivEr.ParkourObstacleGroup"); }

private:
    void GeneratorObstacle();
    void HitObstacleGroup(ParkourObstacle& obstacle);
};

// Creates the obstacles for a piece of the street. In a child's first chase, the first piece has those of the tutorial.
class ParkourObstacleCreator : public Component {
public:
    std::vector<std::shared_ptr<Template>> ObstacleGroupPrefabs;

    Ref<Object> CreateObstacle(Vec3 position);
    void DestroyObstacle(Ref<Object> obstacle) { SpawnPool::Named("Obstacle").Despawn(obstacle); }
    static void Describe(Type<ParkourObstacleCreator>& type);
};

// A piece of the street. When the officer leaves the piece, it calls the function that was passed to Init().
class ParkourRoadScript : public Component {
public:
    float Length = 50;                    // metres
    Ref<ColliderTrigger> ExitTrigger;

    using Destroy = std::function<void(Ref<Object> road, Ref<Object> obstacle)>;
    // `obs`: the object that contains the obstacles on this piece; the callback gets it as `obstacle`.
    void Init(Ref<Object> obs, Thing* owner, Destroy roadDestroyCallBack);
    static void Describe(Type<ParkourRoadScript>& type);
};

// The street, built from three pieces. A piece that the officer has left is used again at the far end.
class ParkourRoadCreator : public Component {
public:
    Ref<ParkourObstacleCreator> ObstacleCreator;
    std::shared_ptr<Template> RoadPrefab;
    float nextRoadPosition = -50;         // where the next piece begins, metres down the street

    void OnFirstFrame() override { StartCreate(); }
    static void Describe(Type<ParkourRoadCreator>& type);

private:
    void StartCreate();
    void CreateRoad();
    void DestroyRoad(Ref<Object> road, Ref<Object> obstacle);
};

}  // namespace police::chase
