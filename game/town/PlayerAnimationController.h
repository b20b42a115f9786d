#pragma once

#include "motion/Animator.h"
#include "parts/Singleton.h"
#include "town/PlayerAttributeValuesManager.h"
#include "view/Particles.h"

namespace police::town {

// Hashes of the states and parameters of the officer's animator at home.
class PlayerAnimationHashs : public Component {
public:
    int AppearState = State("出现"), IdleState = State("待机"), NormalIdleState = State("待机.待机1"), ClickState = State("点击"),
        WalkState = State("走路"), RecoverState = State("属性恢复"), ChangeClothState = State("变身"), IntroduceState = State("出现"),
        TalkingState = State("说话");
    int SpecialIdleTrigger = AnimatorHash("SpecialIdle"), ClickIndexInt = AnimatorHash("ClickIndex"),
        ClickAnimTrigger = AnimatorHash("ClickAnim"), IdleIndexInt = AnimatorHash("IdleIndex"),
        RecoverHungerTrigger = AnimatorHash("RecoverHunger"), RecoverHealthTrigger = AnimatorHash("RecoverHealth"),
        RecoverMoodTrigger = AnimatorHash("RecoverMood"), WalkBool = AnimatorHash("Walk"),
        StartWalkTrigger = AnimatorHash("StartWalk"), ChangeClothTrigger = AnimatorHash("ChangeCloth"),
        TalkTrigger = AnimatorHash("Talk");
    static void Describe(Type<PlayerAnimationHashs>&) {}

private:
    static int State(const std::string& name) { return AnimatorHash("Base Layer." + name); }
};

// Plays the officer's animations at home. Each time he returns to his idle state, he shows the next of his needs (food, health,
// fun) that isn't fully met.
class PlayerAnimationController : public Component {
public:
    Ref<PlayerAnimationHashs> PlayerHashs;
    Ref<ParticleSystem> HungerEffect, HealthEffect;
    // Each object is shown while the officer recovers from one need: an apple for hunger, particles for health and mood.
    Ref<Object> RecoverHealthObject, RecoverHungerObject, RecoverMoodObject;

    void PlayClick();                                 // his reaction to a tap: one of three animations, in turn
    void PlaySpecialIdle() { playerAnim->SetTrigger(PlayerHashs->SpecialIdleTrigger); }
    void PlayAppear() { playerAnim->Play("出现"); }
    void PlayTalking() { playerAnim->SetTrigger(PlayerHashs->TalkTrigger); }
    void PlayLost(PlayerAttributeTypeEnum need);      // from now on, the idle officer also shows `need`, unless fully met
    void PlayLostHunger() { PlayLost(PlayerAttributeTypeEnum::饥饿); }
    void PlayLostHealth() { PlayLost(PlayerAttributeTypeEnum::健康); }
    void PlayLostMood() { PlayLost(PlayerAttributeTypeEnum::心情); }
    void PlayRecover(PlayerAttributeTypeEnum type);
    void PlayWalk();
    void PlayChangeCloth();
    void HideAllAttributeEffect() { ShowAttributeEffect(0); }

    // Each function sets the callback for the end of one animation, and replaces the earlier callback for that animation.
    using Callback = std::function<void()>;
    void SetChangeClothEndCallback(Thing* owner, Callback callback) { Tell(changeClothEndAction, owner, callback); }
    void SetplayRecoverEndCallback(Thing* owner, Callback callback) { Tell(playRecoverEnd, owner, callback); }
    void SetIntroduceStateEndCallback(Thing* owner, Callback callback) { Tell(introduceStateEndAction, owner, callback); }
    void SetTalkdingStateEndCallback(Thing* owner, Callback callback) { Tell(talkingStateEndAction, owner, callback); }

    void OnCreated() override;
    static void Describe(Type<PlayerAnimationController>& type);

private:
    static void Tell(Event<>& event, Thing* owner, Callback& callback);
    void SetCurrentAnimationState(int state);
    void SetExitAnimationState(int state);
    void ShowAttributeEffect(int idle);
    Ref<Object> RecoverObjectOf(PlayerAttributeTypeEnum need) const;

    Ref<Animator> playerAnim;
    int clickAnimIndex = 0;
    bool isPlayingClick = true;                       // true: he is busy and ignores taps until his next idle state
    // Values of the animator's parameter IdleIndex, one for each need that isn't fully met. Food: 1, or 2 at 0. Health: 3, or 4
    // at 0. Fun: 5, or 6 at 0.
    std::vector<int> lostAnimList;
    size_t lostAnimIndex = 0;
    Event<> changeClothEndAction, playRecoverEnd, introduceStateEndAction, talkingStateEndAction;
};

}  // namespace police::town
