#pragma once

#include "motion/Animator.h"
#include "touch/InputBases.h"
#include "traffic/CarParts.h"
#include "traffic/PathCalculate.h"

namespace police {

class PathEndTraffic;
class TrafficGameControl;

enum class CarState { NotTriggerStart, TriggerStart, Normal, TriggerEnd };    // coming, at its gate, on its route, arrived

// A car in the traffic jam. It comes along its road and waits at the gate. From there the child draws a route to another road.
// If that road has the car's colour, the car takes the route; otherwise it shakes and waits for another try.
class DragCarTraffic : public BaseClick {
public:
    Ref<Object> emergencyEffect;         // blinking lights, near a sign of another colour
    Ref<Animator> anima;                 // of its body; has the parameter "isStop"
    float lookAtTim = 1;                 // seconds in which it turns
    float width = 1;                     // a route leads at least this far ahead, metres

    CarDataTraffic carDataConfig;
    CarState carState = CarState::NotTriggerStart;
    bool isTriggerOther = false;         // can't be dragged
    bool isOnAddPath = false;            // on the part of its route between the roads
    bool isDragTeacher = false;          // the tutorial uses this car

    int targetIndex() const { return targetPathCalculate ? targetPathCalculate->roadIndex : carDataConfig.roadIndex; }

    // Starts its first drive: from its place at the gate in the first wave, later from the beginning of its road.
    void StartMoveCar(Ref<PathCalculate> pathCalculate, const CarDataTraffic& carData, Vec3 startPosi, int carIndex,
                      bool isFirstWave);
    void CarStop();
    void CarReStart();
    void StartTriggerEnter();            // call when it reaches its gate
    void StartTriggerExit();             // call when it leaves its gate
    void OnCarMoveOut(int roadIndex);    // call when the gate of that road is free
    void HeadTriggerEnter(DragCarTraffic& ahead);
    void HeadTriggerEnterBridge();
    void HeadTriggerExit();
    void TriggerEnd();                   // call when it reaches a sign
    bool IsOnItsWay() const { return carState == CarState::Normal || carState == CarState::TriggerEnd; }
    void OnGameSuccess() { isTriggerOther = true; }
    void ScaleTips();                    // pulses, as a hint to drag it
    void DragTeach();                    // starts the tutorial with this car
    void ClickTeach();                   // drives more slowly and can be dragged already
    void CarStopTime() { Start(WaitLong(), "wait"); }    // blinks after 5 s and drives on after 7
    void OnOver(Vec3 point);             // a crash: it turns over, and all cars stop
    bool isCanConnect(const PathCalculate&) const { return true; }

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<DragCarTraffic>& type);

protected:
    void OnMouseDowm(Ref<Object> obj) override;

private:
    void DriveAlong(std::vector<Vec3> way, void (DragCarTraffic::*whenThere)(), float delay = 0);
    void Drive();
    void Brake();
    bool MustWaitFor(const DragCarTraffic& other) const;
    void Pause();
    Routine WaitLong();
    void Tumble(Vec3 push, Vec3 point);
    void OnChange(int index);
    void OnCarDestory();
    void AddPathMoveComplete();

    void OnDowm(Vec2 screenPoint);
    void OMouseUp();
    void CreateMeshOnMouseUp();
    void ShakeNo();
    void CheckTargetColorType();
    void OnCarMoveEndTips();

    Ref<TrafficGameControl> roadpath;
    Ref<PathCalculate> nowPathCalculate, targetPathCalculate;    // its road; the road at the end of its route
    Ref<PathEndTraffic> pathEnd;         // the sign ahead
    std::vector<Vec3> nowPathList;       // what it drives along
    Polyline line;                       // the same, with the place where it started
    float covered = 0;                   // metres driven along `line`
    float tempo = 1;                     // factor for its speed on this drive
    float pace = 1;                      // another factor: below 1 while it brakes
    float patience = 0;                  // seconds for which it has waited for other cars
    int turn = 0;                        // order of departure: later cars wait for earlier ones
    bool isDriving = false;
    void (DragCarTraffic::*whenThere)() = nullptr;

    bool isStop = false, isOnMouse = false;
    std::vector<Vec3> pointList, addPathList, newPathList;       // its route: corners; points in even steps; the road after it
    Vec3 oldLookAtPosi{0};
    Ref<Object> roadMeshObj;             // its route, drawn on the ground
    int oldTargetIndex = -1;
    CallId shakeRota = 0, teaching = 0, turning = 0;
};

}  // namespace police
