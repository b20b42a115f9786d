#pragma once

#include "motion/Animator.h"
#include "touch/InputBases.h"
#include "traffic/CarParts.h"
#include "traffic/PathCalculate.h"

namespace police {

class PathEndTraffic;
class TrafficGameControl;

// A car's stages. NotTriggerStart: the car drives to its gate. TriggerStart: it waits at the gate. Normal: it drives along the
// route that the child has drawn. TriggerEnd: it has reached the sign at the end of a road.
enum class CarState { NotTriggerStart, TriggerStart, Normal, TriggerEnd };

// A car in the traffic jam. It comes along its road and waits at the gate. The child drags from the car to another road, and
// so draws a route. If that road has the car's colour, the car takes the route and drives to the sign at the road's end.
// Otherwise the car shakes, and the child can try again.
class DragCarTraffic : public BaseClick {
public:
    Ref<Object> emergencyEffect;         // blinking lights; visible when the car comes near a sign of another colour
    Ref<Animator> anima;                 // animates the car's body; has the parameter "isStop"
    float lookAtTim = 1;                 // seconds in which the car turns to a new direction
    float width = 1;                     // minimum distance ahead of the car at which its route joins another road, metres

    CarDataTraffic carDataConfig;
    CarState carState = CarState::NotTriggerStart;
    bool isTriggerOther = false;         // true: the child can't drag this car
    bool isOnAddPath = false;            // true: the car is on its route, between two roads
    bool isDragTeacher = false;          // true: the tutorial uses this car

    // Index of the road to which the car's route leads; without a route, index of the road on which the car came.
    int targetIndex() const { return targetPathCalculate ? targetPathCalculate->roadIndex : carDataConfig.roadIndex; }

    // Call this after creation: the car begins its first drive. In the first wave it begins at `startPosi`, its place at the
    // gate; in later waves at the beginning of its road.
    void StartMoveCar(Ref<PathCalculate> pathCalculate, const CarDataTraffic& carData, Vec3 startPosi, int carIndex,
                      bool isFirstWave);
    void CarStop();                      // stops the car until CarReStart
    void CarReStart();
    void StartTriggerEnter();            // stops the car at its gate, where it waits for the child
    void StartTriggerExit();             // lets the road's next car drive to the gate; call when this car has left the gate
    void OnCarMoveOut(int roadIndex);    // lets this car drive on if it waits behind the gate of road `roadIndex`
    void HeadTriggerEnter(DragCarTraffic& ahead);    // stops the car if the car ahead drives on the same road
    void HeadTriggerEnterBridge();       // stops the car in front of a bridge
    void HeadTriggerExit();              // lets the car drive on after the car ahead has gone
    void TriggerEnd();                   // prevents further dragging; call when the car reaches the sign at a road's end
    // True once the car has left its gate on a route.
    bool IsOnItsWay() const { return carState == CarState::Normal || carState == CarState::TriggerEnd; }
    void LetGo();                        // ends a drag without a route
    void OnGameSuccess() { isTriggerOther = true; }    // prevents further dragging; call after a win
    void ScaleTips();                    // makes the car pulse, as a hint to drag it
    void DragTeach();                    // starts the tutorial with this car
    void ClickTeach();                   // starts another tutorial with this car, and halves the car's speed
    void CarStopTime() { Start(WaitLong(), "wait"); }    // lets a stopped car blink after 5 seconds and drive on after 7
    void OnOver(Vec3 point);             // makes the car crash at this point: it turns over, and all cars stop
    bool isCanConnect(const PathCalculate&) const { return true; }

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<DragCarTraffic>& type);

protected:
    void OnMouseDowm(Ref<Object> obj) override;

private:
    void DriveAlong(std::vector<Vec3> way, void (DragCarTraffic::*whenThere)(), float delay = 0);
    float TopSpeed() const;              // metres a second, while the car doesn't brake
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
    // nowPathCalculate: the road on which the car drives. targetPathCalculate: the road to which the car's route leads.
    Ref<PathCalculate> nowPathCalculate, targetPathCalculate;
    Ref<PathEndTraffic> pathEnd;         // the sign ahead
    std::vector<Vec3> nowPathList;       // the points along which the car drives
    Polyline line;                       // line from the start of the current drive through the points of nowPathList
    float covered = 0;                   // metres driven along `line`
    float tempo = 1;                     // factor for the car's speed during the current drive
    float pace = 1;                      // another factor for the car's speed: below 1 while the car brakes
    float patience = 0;                  // seconds since another car got in the way; 0 if the way is free
    int turn = 0;                        // order of departure: later cars wait for earlier ones
    bool isDriving = false;
    void (DragCarTraffic::*whenThere)() = nullptr;    // null after a crash: the car never drives on

    bool isStop = false, isOnMouse = false;
    // pointList: the corners of the route.
    // addPathList: points along the route, at equal distances.
    // newPathList: the points that the car passes after the route, on the new road.
    std::vector<Vec3> pointList, addPathList, newPathList;
    Vec3 oldLookAtPosi{0};
    Ref<Object> roadMeshObj;             // the car's route, drawn on the ground
    int oldTargetIndex = -1;
    CallId shakeRota = 0, teaching = 0, turning = 0;
};

}  // namespace police
