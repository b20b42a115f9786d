#pragma once

#include "memory/CaseMemory.h"
#include "memory/CaseState.h"
#include "traffic/DragCarTraffic.h"
#include "traffic/LineDrawerControl.h"
#include "traffic/RoadEnds.h"
#include "traffic/TrafficProps.h"

namespace police {

enum class TrafficGameState { normal, lost, success, none };    // none: the story before the game

// Controls the game of the traffic jam. Cars come in waves and wait at the gates of coloured roads. The child has two minutes
// to send each car to the road of its colour. Element i of each list belongs to road i.
class TrafficGameControl : public Singleton<TrafficGameControl>, public TrafficMemory {
public:
    Ref<LineDrawerControl> lineDrawer;
    std::vector<Ref<PathCalculate>> pathCalculates;
    std::vector<Ref<PathStartTraffic>> pathStartTraffic;
    std::vector<Ref<PathEndTraffic>> pathEndTraffic;
    std::vector<Ref<Brigde>> brigdeTraffic;              // empty unless there is water between the roads

    TrafficGameState trafficGameState = TrafficGameState::normal;
    std::vector<Ref<DragCarTraffic>> carList;            // in the order in which they came
    int dragErrorCount = 0;                              // wrong roads since the last voice about them
    bool isIdle = true;                                  // no car is being dragged
    inline static int queueOfMesh = 0;                   // draw order of the newest route; it lies above the others
    Event<CarDataTraffic> OnCreateCarAction;             // a car comes
    Event<std::vector<Vec3>, Ref<Object>> OnCarMoveAction;    // a car starts on its route
    Event<Ref<Object>> OnCarMoveAddPathOverAction;            // a car has left its route

    static int GetLevle() { return int(levelType()); }
    static void SetTrafficGameControlLevel(int level);

    void CheckSuccess(Vec3 posi);                        // call when a car has arrived at its sign
    void ClearTipsTime();                                // delays the next hint
    void CreateTeacherCar() {}
    void StopDragTeacher();                              // ends the tutorial: the game begins
    void OnCarMoveOut(int index);                        // call when the gate of that road is free
    void OnCarDetory(DragCarTraffic& car);
    void OnCarMoveAddpath(const std::vector<Vec3>& path, Ref<Object> car) { OnCarMoveAction.Raise(path, car); }
    void OnCarMoveAddpathover(Ref<Object> car) { OnCarMoveAddPathOverAction.Raise(car); }
    Ref<PathCalculate> NearlyPath(Vec3 posi) const;
    int GetPathCalculateIndex(Ref<PathCalculate> targetPathCalculate) const;    // -1 if not found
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
    void GetFirstCar();                                  // hint: one of the waiting cars pulses
    void End(TrafficGameState state, int levelStep);
    void Success();
    void GameOver();

    LevelType level{};                                   // of this scene; the saved one may differ
    std::vector<GameDataTraffic> gameDataTraffic;        // the waves
    size_t nowGameDataIndex = 0;
    int levelCarCount = 0, successCarCount = 0, allSuccessCarCount = 0;    // all cars; arrived in this wave; arrived in all
    bool isStart = false;                                // the clock runs
    float time = 0.1f, gameTotalTime = 120, idleTime = 5;    // seconds
    bool isPlayTimeTipsSound = false;
};

}  // namespace police
