#pragma once

#include "memory/CaseMemory.h"
#include "memory/CaseState.h"
#include "traffic/DragCarTraffic.h"
#include "traffic/LineDrawerControl.h"
#include "traffic/RoadEnds.h"
#include "traffic/TrafficProps.h"

namespace police {

enum class TrafficGameState { normal, lost, success, none };    // none: the story before the game

// Leads a round of the traffic jam: cars come in waves and wait at the gates of coloured roads, the child sends each to the
// road of its colour, and two minutes are enough for all of them. Element i of each list belongs to road i.
class TrafficGameControl : public Singleton<TrafficGameControl>, public TrafficMemory {
public:
    Ref<LineDrawerControl> lineDrawer;
    std::vector<Ref<PathCalculate>> pathCalculates;
    std::vector<Ref<PathStartTraffic>> pathStartTraffic;
    std::vector<Ref<PathEndTraffic>> pathEndTraffic;
    std::vector<Ref<Brigde>> brigdeTraffic;              // where there is water between the roads

    TrafficGameState trafficGameState = TrafficGameState::normal;
    std::vector<Ref<DragCarTraffic>> carList;            // in the order in which they came
    int dragErrorCount = 0;                              // since the last word about it
    bool isIdle = true;                                  // no car is being dragged
    inline static int queueOfMesh = 0;                   // of the newest way; newer ones lie above older ones
    Event<CarDataTraffic> OnCreateCarAction;             // a car comes
    Event<std::vector<Vec3>, Ref<Object>> OnCarMoveAction;    // a car sets out on the way that was drawn for it
    Event<Ref<Object>> OnCarMoveAddPathOverAction;            // and has left it

    static int GetLevle() { return int(levelType()); }
    static void SetTrafficGameControlLevel(int level);

    void CheckSuccess(Vec3 posi);                        // one more has arrived, there
    void ClearTipsTime();                                // the next hint is far off again
    void CreateTeacherCar() {}
    void StopDragTeacher();                              // the child has learned it: the game begins
    void OnCarMoveOut(int index);                        // the gate of that road is free
    void OnCarDetory(DragCarTraffic& car);
    void OnCarMoveAddpath(const std::vector<Vec3>& path, Ref<Object> car) { OnCarMoveAction.Raise(path, car); }
    void OnCarMoveAddpathover(Ref<Object> car) { OnCarMoveAddPathOverAction.Raise(car); }
    Ref<PathCalculate> NearlyPath(Vec3 posi) const;
    int GetPathCalculateIndex(Ref<PathCalculate> targetPathCalculate) const;    // -1: none of these roads
    CarColor ColorOfRoad(const PathCalculate& road) const { return pathEndTraffic.at(size_t(road.roadIndex))->colorType; }

    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDestroyed() override;
    static void Describe(Type<TrafficGameControl>& type);

private:
    void ChangeColor();
    void CreateCar(int index);
    Routine CreateFirstCars();
    Routine CreateCarDelay();
    void Begin();
    void IdleTimeTips();
    void GetFirstCar();                                  // one of those that wait asks for the finger
    void End(TrafficGameState state, int levelStep);
    void Success();
    void GameOver();

    LevelType level{};                                   // of this scene, whatever is saved
    std::vector<GameDataTraffic> gameDataTraffic;        // the waves
    size_t nowGameDataIndex = 0;
    int levelCarCount = 0, successCarCount = 0, allSuccessCarCount = 0;    // in all; arrived of this wave; of all
    bool isStart = false;                                // the clock runs
    float time = 0.1f, gameTotalTime = 120, idleTime = 5;    // seconds
    bool isPlayTimeTipsSound = false;
};

}  // namespace police
