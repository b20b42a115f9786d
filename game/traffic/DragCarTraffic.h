#pragma once

#include "motion/Animator.h"
#include "touch/InputBases.h"
#include "traffic/CarParts.h"
#include "traffic/PathCalculate.h"

namespace police {

class PathEndTraffic;
class TrafficGameControl;

enum class CarState { NotTriggerStart, TriggerStart, Normal, TriggerEnd };    // coming, in its gate, sent off, arrived

// A car of the jam. It comes along its road and waits in the gate, where a finger draws a way out of it to another road. On
// the road of its colour it drives off; anywhere else it shakes and waits for another try.
class DragCarTraffic : public BaseClick {
public:
    Ref<Object> emergencyEffect;         // lights that blink while it heads for a wrong sign
    Ref<Animator> anima;                 // of its body; knows "isStop"
    float lookAtTim = 1;                 // seconds in which it turns
    float width = 1;                     // metres that a way leads ahead at least

    CarDataTraffic carDataConfig;
    CarState carState = CarState::NotTriggerStart;
    bool isTriggerOther = false;         // no finger can take it
    bool isOnAddPath = false;            // it is on the way that was drawn for it
    bool isDragTeacher = false;          // on it the child learns how

    int targetIndex() const { return targetPathCalculate ? targetPathCalculate->roadIndex : carDataConfig.roadIndex; }

    // Its first drive: in the first wave from its place at the gate, later from the beginning of its road.
    void StartMoveCar(Ref<PathCalculate> pathCalculate, const CarDataTraffic& carData, Vec3 startPosi, int carIndex,
                      bool isFirstWave);
    void CarStop();
    void CarReStart();
    void StartTriggerEnter();            // it has reached its gate
    void StartTriggerExit();             // and left it
    void OnCarMoveOut(int roadIndex);    // the gate of that road is free
    void HeadTriggerEnter(DragCarTraffic& ahead);
    void HeadTriggerEnterBridge();
    void HeadTriggerExit();
    void TriggerEnd();                   // it has reached a sign
    bool IsOnItsWay() const { return carState == CarState::Normal || carState == CarState::TriggerEnd; }
    void OnGameSuccess() { isTriggerOther = true; }
    void ScaleTips();                    // take me!
    void DragTeach();                    // shows on it what to do
    void ClickTeach();                   // slower, and to be taken already
    void CarStopTime() { Start(WaitLong(), "wait"); }    // it blinks after a while, and soon drives on by itself
    void OnOver(Vec3 point);             // hit there, it is thrown off its road, and all cars stop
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
    Ref<PathCalculate> nowPathCalculate, targetPathCalculate;    // the road that it is on; the one that the way leads to
    Ref<PathEndTraffic> pathEnd;         // the sign ahead
    std::vector<Vec3> nowPathList;       // what it drives along
    Polyline line;                       // the same, from where it stood
    float covered = 0;                   // metres of it
    float tempo = 1;                     // share of its speed on this drive
    float pace = 1;                      // and of that: less when it brakes
    float patience = 0;                  // seconds for which it has waited for others on the square
    int turn = 0;                        // who was sent off later waits for who was sent off before
    bool isDriving = false;
    void (DragCarTraffic::*whenThere)() = nullptr;

    bool isStop = false, isOnMouse = false;
    std::vector<Vec3> pointList, addPathList, newPathList;       // under the finger; the drawn way; what follows it
    Vec3 oldLookAtPosi{0};
    Ref<Object> roadMeshObj;             // its way, as it lies on the ground
    int oldTargetIndex = -1;
    CallId shakeRota = 0, teaching = 0, turning = 0;
};

}  // namespace police
