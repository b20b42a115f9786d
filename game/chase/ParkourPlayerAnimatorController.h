#pragma once

#include "chase/ChaseRules.h"
#include "motion/Animator.h"
#include "parts/Singleton.h"

namespace police::chase {

// Hashes of the names of the states and triggers in the officer's animator.
class ParkourPlayerAnimationHash : public Component {
public:
    const int IdleState = AnimatorHash("Base Layer.待机"), RunState = AnimatorHash("Base Layer.跑步"),
              JumpState = AnimatorHash("Base Layer.跳"), JumpState1 = AnimatorHash("Base Layer.跳1"),
              JumpState2 = AnimatorHash("Base Layer.跳2"), MoveSideState = AnimatorHash("Base Layer.侧移"),
              RollState = AnimatorHash("Base Layer.下滑"), FallState = AnimatorHash("Base Layer.摔倒"),
              FlyState = AnimatorHash("Base Layer.飞行");
    const int FlyTrigger = AnimatorHash("Fly"), RunBool = AnimatorHash("Run"), JumpTrigger = AnimatorHash("Jump"),
              JumpTrigger1 = AnimatorHash("Jump1"), JumpTrigger2 = AnimatorHash("Jump2"), RollTrigger = AnimatorHash("Roll"),
              FallTrigger = AnimatorHash("Fall"), MoveSideLeftTrigger = AnimatorHash("MoveSideLeft"),
              MoveSideRightTrigger = AnimatorHash("MoveSideRight");
    static void Describe(Type<ParkourPlayerAnimationHash>&) {}
};

// Plays the officer's movements and their sounds. CurrentAnimationState is the current movement.
class ParkourPlayerAnimatorController : public Component {
public:
    Ref<ParkourPlayerAnimationHash> animHash;
    Ref<Animator> playerAnimator;
    Ref<Animator> flyRobot;              // the flying device; hidden while the officer runs
    ParkourAnimationStates CurrentAnimationState = ParkourAnimationStates::Run;

    void Run() { playerAnimator->SetBool(animHash->RunBool, true); }
    void Stop() { playerAnimator->SetBool(animHash->RunBool, false); }
    void PlayJump();
    void PlayRoll();
    void PlayMoveSideLeft() { PlayMoveSide(animHash->MoveSideLeftTrigger); }
    void PlayMoveSideRight() { PlayMoveSide(animHash->MoveSideRightTrigger); }
    void PlayFall();
    void PlayFly() { playerAnimator->SetTrigger(animHash->FlyTrigger); }
    void PlayFlyRobot() { PlayFly(); }
    void PlayCatchRob() { playerAnimator->SetTrigger("Catch"); }

    void OnCreated() override;
    static void Describe(Type<ParkourPlayerAnimatorController>& type);

private:
    void SetCurrentAnimationState(int hashName);
    void PlayMoveSide(int trigger);

    // Counters of jumps and sounds, so that their variants take turns.
    int random = 0, randomSound = 0, randomSlideSound = 0, randomIdRandom = 0;
};

}  // namespace police::chase
