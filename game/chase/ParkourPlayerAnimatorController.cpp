/*
 * Turns requests such as a jump or a roll into animator triggers, several of them with a sound
 * whose variants take turns. The way back is separate: the animator reports the hash of its state,
 * and SetCurrentAnimationState translates it into CurrentAnimationState. The Play methods don't
 * write that field themselves, so code that reads it sees what the animator has reported, not what
 * was last requested.
 */
#include "chase/ParkourPlayerAnimatorController.h"

#include "parts/AnimationStateMachine.h"
#include "parts/Effects.h"
#include "soundtrack/SoundManager.h"

namespace police::chase {
namespace {

// "09009塔维下滑_" 1 or 2, in turn.
void PlayInTurn(const std::string& before, int& turn, const std::string& after = "") {
    // The counter goes up before it is used: from 1 it becomes 2 and gives variant 2 % 2 + 1 = 1,
    // the next call gives 3 % 2 + 1 = 2.
    turn++;
    Sounds().PlaySceneSound(before + std::to_string(turn % 2 + 1) + after);
}

}  // namespace

void ParkourPlayerAnimatorController::Describe(Type<ParkourPlayerAnimatorController>& type) {
    type.Field("flyRobot", &ParkourPlayerAnimatorController::flyRobot);
    type.Property("CurrentAnimationState", [](ParkourPlayerAnimatorController& officer) {
        return int(officer.CurrentAnimationState);
    });
}

void ParkourPlayerAnimatorController::OnCreated() {
    random = chance.Range(0, 3);
    randomSound = chance.Range(1, 3);
    randomSlideSound = chance.Range(1, 3);
    randomIdRandom = chance.Range(1, 3);
    // Both must be found before Drive, because the callback reads animHash.
    animHash = Get<ParkourPlayerAnimationHash>();
    playerAnimator = Get<Animator>();
    AnimationStateMachine::Drive(playerAnimator, this, [this](int state) { SetCurrentAnimationState(state); });
}

void ParkourPlayerAnimatorController::SetCurrentAnimationState(int hashName) {
    const ParkourPlayerAnimationHash& hash = *animHash;
    const std::pair<int, ParkourAnimationStates> states[] = {
        {hash.RunState, ParkourAnimationStates::Run},     {hash.RollState, ParkourAnimationStates::Roll},
        {hash.JumpState, ParkourAnimationStates::Jump},   {hash.JumpState1, ParkourAnimationStates::Jump},
        {hash.JumpState2, ParkourAnimationStates::Jump},  {hash.MoveSideState, ParkourAnimationStates::MoveSide},
        {hash.FallState, ParkourAnimationStates::Fall},   {hash.FlyState, ParkourAnimationStates::Fly}};
    // A state that isn't in the table, such as IdleState, leaves the last movement in place. All
    // three jump states count as Jump.
    for (auto [state, meaning] : states)
        if (state == hashName) CurrentAnimationState = meaning;
}

void ParkourPlayerAnimatorController::PlayJump() {
    const std::pair<const char*, int> jumps[] = {{"09012塔维跳起1", animHash->JumpTrigger},
                                                 {"09013塔维跳起2", animHash->JumpTrigger1},
                                                 {"09014塔维跳起3", animHash->JumpTrigger2}};
    // Sound and trigger come from the same row, so they always match. With random at 2 this jump
    // uses the third row, and the next one 3 % 3 = 0, the first.
    auto [sound, trigger] = jumps[random++ % 3];
    Sounds().PlaySceneSound(sound);
    playerAnimator->SetTrigger(trigger);
}

void ParkourPlayerAnimatorController::PlayRoll() {
    PlayInTurn("09009塔维下滑_", randomSlideSound);
    playerAnimator->SetTrigger(animHash->RollTrigger);
}

void ParkourPlayerAnimatorController::PlayMoveSide(int trigger) {
    playerAnimator->SetTrigger(trigger);
    EffectPlay::Instance()->Play("侧滑");
    PlayInTurn("09011塔维左右变跑道_", randomSound);
}

void ParkourPlayerAnimatorController::PlayFall() {
    PlayInTurn("09016_", randomIdRandom, "塔维撞到路障");
    playerAnimator->SetTrigger(animHash->FallTrigger);
}

}  // namespace police::chase
