#pragma once

#include "memory/CaseMemory.h"
#include "memory/CaseState.h"
#include "traffic/DragCarTraffic.h"
#include "traffic/LineDrawerControl.h"
#include "traffic/RoadEnds.h"
#include "traffic/TrafficProps.h"

namespace police {

enum class TrafficGameState { normal, lost, success, none };    // none: the story before the game

// Controls the traffic game. Cars come in waves and wait at gates, one at each road. At the end of each road is a sign with the
// road's colour. The child has two minutes to send all cars to the roads of their colours. After some seconds without a drag, a
// waiting car pulses as a hint. In the lists of roads, gates, signs and bridges, element i belongs to road i.
class TrafficGameControl : public Singleton<TrafficGameControl>, public TrafficMemory {
public:
    Ref<LineDrawerControl> lineDrawer;
    std::vector<Ref<PathCalculate>> pathCalculates;
    std::vector<Ref<PathStartTraffic>> pathStartTraffic;
    std::vector<Ref<PathEndTraffic>> pathEndTraffic;
    std::vector<Ref<Brigde>> brigdeTraffic;              // the two shores of each road; empty in levels without water

    TrafficGameState trafficGameState = TrafficGameState::normal;
    std::vector<Ref<DragCarTraffic>> carList;            // all cars, in the order in which they came
    int dragErrorCount = 0;                              // wrong routes since the voice last corrected the child
    bool isIdle = true;                                  // true: no car is being dragged
    inline static int queueOfMesh = 0;                   // rises by 5 with each route of a wave: the order of departure
    Event<CarDataTraffic> OnCreateCarAction;             // raised when a new car comes
    // Raised when a car starts on its route. Arguments: the route's points, the car.
    Event<std::vector<Vec3>, Ref<Object>> OnCarMoveAction;
    Event<Ref<Object>> OnCarMoveAddPathOverAction;            // raised soon after a car has reached the end of its route

    static int GetLevle() { return int(levelType()); }   // the saved level, 0 to 2
    static void SetTrafficGameControlLevel(int level);

    void CheckSuccess(Vec3 posi);                        // counts a car that has arrived at the sign of its colour, at `posi`
    void ClearTipsTime();                                // delays the next hint
    void CreateTeacherCar() {}
    void StopDragTeacher();                              // ends the tutorial and starts the clock
    void OnCarMoveOut(int index);                        // lets the car that waits behind the gate of road `index` drive on
    void OnCarDetory(DragCarTraffic& car);               // removes a car that has reached the end of its road
    void OnCarMoveAddpath(const std::vector<Vec3>& path, Ref<Object> car) { OnCarMoveAction.Raise(path, car); }
    void OnCarMoveAddpathover(Ref<Object> car) { OnCarMoveAddPathOverAction.Raise(car); }
    Ref<PathCalculate> NearlyPath(Vec3 posi) const;      // the road nearest to this place
    int GetPathCalculateIndex(Ref<PathCalculate> targetPathCalculate) const;    // index of this road; -1 if not found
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
    void GetFirstCar();                                  // makes one of the waiting cars pulse, as a hint
    void End(TrafficGameState state, int levelStep);
    void Success();
    void GameOver();

    LevelType level{};                                   // level of this scene; the saved level may differ
    std::vector<GameDataTraffic> gameDataTraffic;        // the waves of cars
    size_t nowGameDataIndex = 0;
    // levelCarCount: cars in all waves. successCarCount: arrived cars of this wave. allSuccessCarCount: all arrived cars.
    int levelCarCount = 0, successCarCount = 0, allSuccessCarCount = 0;
    bool isStart = false;                                // true: the clock runs
    // All in seconds. time: since the clock started; gameTotalTime: length of the game; idleTime: until the next hint.
    float time = 0.1f, gameTotalTime = 120, idleTime = 5;
    bool isPlayTimeTipsSound = false;
};

}  // namespace police
