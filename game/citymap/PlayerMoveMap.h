#pragma once

#include "figures/Gait.h"
#include "parts/Singleton.h"
#include "physics/Physics.h"

namespace police {

// What the officer's car is doing, for those who ask.
enum class PlayerState { Null, Idle, Walk };
class PlayerControlMap : public Singleton<PlayerControlMap> {
public:
    PlayerState playerState = PlayerState::Idle;
    void MoveEnd() { playerState = PlayerState::Idle; }
    static void Describe(Type<PlayerControlMap>& type) { type.Field("playerState", &PlayerControlMap::playerState); }
};

// The child drives: the car goes where a finger rests on the road. After a tap the next touch is a short drive, after two a
// dash. JoystackCcMap tells the one from the other.
class PlayerMoveMap : public Component {
public:
    inline static Ref<PlayerMoveMap> Instance;
    inline static Event<> moveStart, moveEnd;      // the finger has come to rest on the screen, and has left it

    float moveSpeed = 50;                          // decimetres a second
    float dynamicSpeed = 1;                        // share of it: the car speeds up and runs out
    float inertia = 1;                             // seconds after a drive in which the next one goes on with it
    Ref<Object> rayTransform;                      // above the ground on which the car stands
    uint32_t maskOfNormal = AllButIgnored;         // what counts as ground

    void OnMoveStart();
    void OnMoveEnd();

    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnLateFrame() override;
    void OnDestroyed() override;
    static void Describe(Type<PlayerMoveMap>& type);

private:
    bool FindTarget();                             // false: the finger is on the car
    bool IsAtTarget() const;
    void DriveByTap();
    void Rota();                                   // faces the target at once
    void Move(float speed);
    void CrossFade(const char* tavik, const char* car);
    void SetTrigger(const char* name);
    void ResetTrigger(const char* name);
    void EndSpeedAnimations();
    void AnimateSpeed(float to);
    void StandStill();
    void Hum();                                    // the engine

    void TurnBody();                               // the object has turned at once; all that is seen of the car swings after

    Ref<Animator> anima, car;
    Swing swing;
    float behind = 0;                              // degrees from the object's heading to that of the body
    float moveTime = 0;                            // seconds of the drive
    bool _turnBase = false;                        // a long press drives
    Vec3 HitWordPos{0};                            // where to
    float currentTapMoveTime = 0;                  // seconds since the target was last set
    Vec3 tapNorm{0};
    CallId starting = 0, runningOut = 0;
};

}  // namespace police
