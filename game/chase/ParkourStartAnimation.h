#pragma once

#include "motion/Animator.h"
#include "parts/Singleton.h"
#include "view/Camera.h"
#include "world/Scene.h"

namespace police::chase {

// Hashes of the names of the officer's animator states in the opening of the chase.
class ParkourStartAnimationHash : public Component {
public:
    const int WalkState = AnimatorHash("Base Layer.走路"), RobState = AnimatorHash("Base Layer.被抢"),
              AngryState = AnimatorHash("Base Layer.生气"), RunState = AnimatorHash("Base Layer.追赶"),
              RobTrigger = AnimatorHash("Rob");
    static void Describe(Type<ParkourStartAnimationHash>&) {}
};

// The officer in the opening of the chase. Robbers take his basket. The function passed to SetChaseCallback() is called when he
// starts to run after them.
class ParkourStartAnimationAnimationController : public Component {
public:
    Ref<Animator> BasketAnim;
    void SetChaseCallback(Thing* owner, std::function<void()> callback);
    void PlayRob();
    void OnFirstFrame() override;
    static void Describe(Type<ParkourStartAnimationAnimationController>& type);

private:
    Ref<ParkourStartAnimationHash> animHash;
    Ref<Animator> playerAnimator;
    Event<> chaseCallback;
};

// A robber in the opening of the chase, who comes up to the officer and runs away again.
class ParkourStartAnimationWord : public Component {
public:
    // Local positions: he comes from StartPos, stops at EndPos beside the officer, and runs back to StartPos.
    Vec3 StartPos{0}, EndPos{0};
    void Init(const std::shared_ptr<Template>& wordObj);
    void MoveToPlayer();
    void RunAway();
    static void Describe(Type<ParkourStartAnimationWord>& type);

private:
    Ref<Object> word;
};

// An opening for the chase: robbers surround the officer, take his basket and run; he runs after them, and the game begins.
// Init() starts the opening.
class ParkourStartAnimationManager : public Component {
public:
    Vec3 PlayerStartMovePos{0}, PlayerMoveEndPos{0}, PlayerRunOutPos{0};
    std::shared_ptr<Template> Tavik;
    std::vector<std::shared_ptr<Template>> WordsObj;       // robber templates
    std::vector<Ref<ParkourStartAnimationWord>> Words;     // the robbers; those for whom Init() gets no name stay hidden
    Ref<Camera> StartCamera;

    void Init(const std::vector<std::string>& wordList);   // wordList: names of templates in WordsObj, in lower case
    void OnCreated() override;
    static void Describe(Type<ParkourStartAnimationManager>& type);

private:
    void PlayAnimation();
    void WordsRunAway();
    void PlayerChaseWord();
    Ref<ParkourStartAnimationAnimationController> player;
};

}  // namespace police::chase
