#pragma once

#include "chase/ParkourPlayerAnimatorController.h"
#include "physics/CharacterController.h"
#include "world/Scene.h"
#include "world/Tween.h"

namespace police::chase {

// The officer as he runs down the street. This object moves forward; its child object, the visible figure, jumps,
// falls and changes lanes.
class ParkourPlayerController : public Singleton<ParkourPlayerController> {
public:
    std::shared_ptr<Template> TavikPrefab;
    Ref<Object> ShakeCamera;              // a camera that trembles when the officer falls
    Ref<CharacterController> Player;      // the figure; made from TavikPrefab if the scene has none
    Ref<ParkourPlayerAnimatorController> AnimController;
    float offset = 0;                     // x at which the figure is created
    float Speed = 0;                      // target speed, metres a second
    float GravityValue = -20, JumpForce = 7;    // JumpForce is his upward speed at the start of a jump, in metres a second
    float RoadSpacing = 1.5f;             // the width of a lane, metres
    bool isFlyMode = false;               // true: he flies with the flying device
    bool isGuiding = false;               // true: he waits until the child swipes in guideDirection
    DragDirectionEnum guideDirection = DragDirectionEnum::Middle;

    void SetGuideDirection(DragDirectionEnum direction) { isGuiding = true, guideDirection = direction; }
    void DragGestureCallBack(DragDirectionEnum direction);    // call when the child swipes
    void MoveMidPos();                    // moves him to the middle lane
    void Hit();                           // makes the officer fall; he gets up again
    void FlyUp(float height);             // begins a flight: lifts him `height` metres above the middle lane
    void HitFlyRobot() { AnimController->PlayFlyRobot(); }
    void Stop() { AnimController->Stop(); }
    ParkourAnimationStates CurrentAnimState() const { return AnimController->CurrentAnimationState; }

    void OnCreated() override;
    void OnLateFrame() override;
    static void Describe(Type<ParkourPlayerController>& type);

private:
    bool IsBusy() const;                  // true: he can't move, because the game is paused or he lies on the ground
    void Jump();
    void Roll();
    void MoveLeft();
    void MoveRight();
    void MoveFlyLeft() { ChangeLane(-1); }
    void MoveFlyRight() { ChangeLane(1); }
    bool ChangeLane(int side);            // side: -1 left, 1 right. Returns false if he can't change lanes now
    void Land();

    float currentSpeed = 0, fallSpeed = 0;    // fallSpeed is above 0 while he rises, below 0 while he falls
    int playerPos = 0;                    // the officer's lane: -1 left, 0 middle, 1 right
    int soundID = 0;
    bool isCompleteAction = true;         // false: he is changing lanes
    bool isFly = false;                   // true: he is in the air after a jump
    Tween playerTweener;
};

}  // namespace police::chase
