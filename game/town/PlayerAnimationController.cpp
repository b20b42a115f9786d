#include "town/PlayerAnimationController.h"

#include <algorithm>

#include "parts/AnimationStateMachine.h"

namespace police::town {

void PlayerAnimationController::Describe(Type<PlayerAnimationController>& type) {
    type.Needs("PlayerHashs", &PlayerAnimationController::PlayerHashs);
    type.Needs("HungerEffect", &PlayerAnimationController::HungerEffect);
    type.Needs("HealthEffect", &PlayerAnimationController::HealthEffect);
    type.Needs("RecoverHealthObject", &PlayerAnimationController::RecoverHealthObject);
    type.Needs("RecoverHungerObject", &PlayerAnimationController::RecoverHungerObject);
    type.Needs("RecoverMoodObject", &PlayerAnimationController::RecoverMoodObject);
}

void PlayerAnimationController::OnCreated() {
    playerAnim = Get<Animator>();
    AnimationStateMachine::Drive(playerAnim, this, [this](int state) { SetCurrentAnimationState(state); },
                                 [this](int state) { SetExitAnimationState(state); });
}

void PlayerAnimationController::Tell(Event<>& event, Thing* owner, std::function<void()>& callback) {
    event.Clear();
    if (callback) event.Add(owner, std::move(callback));
}

void PlayerAnimationController::ShowAttributeEffect(int idle) {
    HungerEffect->object->SetActive(idle == 1 || idle == 2);
    HealthEffect->object->SetActive(idle == 3 || idle == 4);
}

Ref<Object> PlayerAnimationController::RecoverObjectOf(PlayerAttributeTypeEnum need) const {
    return need == PlayerAttributeTypeEnum::饥饿   ? RecoverHungerObject
           : need == PlayerAttributeTypeEnum::健康 ? RecoverHealthObject
                                                   : RecoverMoodObject;
}

// --- From state to state ---

void PlayerAnimationController::SetCurrentAnimationState(int state) {
    const PlayerAnimationHashs& hashs = *PlayerHashs;
    if (state == hashs.IdleState || state == hashs.NormalIdleState) isPlayingClick = false;
    if (state == hashs.ClickState) isPlayingClick = true;
    if (state == hashs.ClickState || state == hashs.TalkingState) HideAllAttributeEffect();
    if (state != hashs.NormalIdleState) return;
    const int idle = lostAnimList.empty() ? 0 : lostAnimList[lostAnimIndex++ % lostAnimList.size()];
    ShowAttributeEffect(idle);
    playerAnim->SetInt("IdleIndex", idle);
}

void PlayerAnimationController::SetExitAnimationState(int state) {
    const PlayerAnimationHashs& hashs = *PlayerHashs;
    if (state == hashs.RecoverState) {
        for (Ref<Object> shown : {RecoverHungerObject, RecoverHealthObject, RecoverMoodObject}) shown->SetActive(false);
        isPlayingClick = false;
        playRecoverEnd.Raise();
    } else if (state == hashs.ChangeClothState) {
        changeClothEndAction.Raise();
    } else if (state == hashs.IntroduceState) {
        introduceStateEndAction.Raise();
    } else if (state == hashs.TalkingState) {
        talkingStateEndAction.Raise();
    }
}

// --- What he does ---

void PlayerAnimationController::PlayClick() {
    if (std::exchange(isPlayingClick, true)) return;
    playerAnim->SetInt("ClickIndex", clickAnimIndex);
    playerAnim->SetTrigger(PlayerHashs->ClickAnimTrigger);
    clickAnimIndex = (clickAnimIndex + 1) % 3;
}

void PlayerAnimationController::PlayLost(PlayerAttributeTypeEnum need) {
    const int left = PlayerAttributeValuesManager::ValueOf(need), little = 2 * int(need) + 1, none = little + 1;
    if (left > 99) return;
    if (left < 1) std::erase(lostAnimList, little);
    const int shown = left < 1 ? none : little;
    if (std::ranges::count(lostAnimList, shown) == 0) lostAnimList.push_back(shown);
}

void PlayerAnimationController::PlayRecover(PlayerAttributeTypeEnum type) {
    const int triggers[] = {PlayerHashs->RecoverHungerTrigger, PlayerHashs->RecoverHealthTrigger,
                            PlayerHashs->RecoverMoodTrigger};
    HideAllAttributeEffect();
    isPlayingClick = true;
    for (int idle : {2 * int(type) + 1, 2 * int(type) + 2}) std::erase(lostAnimList, idle);
    playerAnim->SetTrigger(triggers[int(type)]);
    RecoverObjectOf(type)->SetActive(true);
}

void PlayerAnimationController::PlayWalk() {
    HideAllAttributeEffect();
    playerAnim->SetBool(PlayerHashs->WalkBool, true);
    playerAnim->SetTrigger(PlayerHashs->StartWalkTrigger);
    isPlayingClick = true;
}

void PlayerAnimationController::PlayChangeCloth() {
    playerAnim->SetTrigger(PlayerHashs->ChangeClothTrigger);
    HideAllAttributeEffect();
}

}  // namespace police::town
