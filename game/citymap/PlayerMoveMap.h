#pragma once

#include "figures/Gait.h"
#include "parts/Singleton.h"
#include "physics/Physics.h"

namespace police {

// The state of the officer's car. The game sets it, but never reads it.
enum class PlayerState { Null, Idle, Walk };
class PlayerControlMap : public Singleton<PlayerControlMap> {
public:
    PlayerState playerState = PlayerState::Idle;
    void MoveEnd() { playerState = PlayerState::Idle; }
    static void Describe(Type<PlayerControlMap>& type) { type.Field("playerState", &PlayerControlMap::playerState); }
};

// Drives the officer's car towards the finger on the road. JoystackCcMap decides which touches make the car drive.
// This component's object turns to a new direction at once. The visible car, a child object, follows more slowly.
class PlayerMoveMap : public Component {
public:
    inline static Ref<PlayerMoveMap> Instance;
    // moveStart: raised when a finger begins to rest on the map. moveEnd: raised when that finger is lifted.
    inline static Event<> moveStart, moveEnd;

    float moveSpeed = 50;                          // decimetres a second
    float dynamicSpeed = 1;                        // current fraction of moveSpeed; changes gradually
    float inertia = 1;                             // seconds after a drive until the car stands still
    Ref<Object> rayTransform;                      // marks the place where the slope of the road is measured
    uint32_t maskOfNormal = AllButIgnored;         // layers that count as ground

    void OnMoveStart();
    void OnMoveEnd();

    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnLateFrame() override;
    void OnDestroyed() override;
    static void Describe(Type<PlayerMoveMap>& type);

private:
    bool FindTarget();                             // sets HitWordPos, the car's goal; false if the finger is on the car
    bool IsAtTarget() const;
    void DriveByTap();
    void Rota();                                   // turns this component's object towards the car's goal
    void Move(float speed);
    void CrossFade(const char* tavik, const char* car);
    void SetTrigger(const char* name);
    void ResetTrigger(const char* name);
    void EndSpeedAnimations();
    void AnimateSpeed(float to);
    void StandStill();
    void Hum();                                    // plays the engine's sound

    void TurnBody();                               // lets the visible car follow the object's direction slowly

    Ref<Animator> anima, car;
    Swing swing;
    float behind = 0;                              // angle between the object and the visible car, in degrees
    float moveTime = 0;                            // seconds since the drive began
    bool _turnBase = false;                        // true while a resting finger drives the car
    Vec3 HitWordPos{0};                            // the point on the road to which the car drives
    float currentTapMoveTime = 0;                  // seconds since HitWordPos was last set
    Vec3 tapNorm{0};
    CallId starting = 0, runningOut = 0;
};

}  // namespace police
