#pragma once

#include "motion/Animator.h"
#include "town/MainSceneEnergyBollUI.h"
#include "town/CommonData.h"

namespace police::town {

// Hashes of the animator states of RewardViewRole, the figure that hands over the reward.
class RewardViewRoleHash : public Component {
public:
    int HappyState = AnimatorHash("Base Layer.开心"), SendEnergyBollState = AnimatorHash("Base Layer.送能量球"),
        SendEnergyBollEndState = AnimatorHash("Base Layer.送能量球待机");
    static void Describe(Type<RewardViewRoleHash>&) {}
};

// A figure that hands an energy ball to the child. When the figure holds out the ball, it passes the ball's object to the
// function set by SetSendEnergyBollAction.
class RewardViewRole : public Component {
public:
    Ref<Object> EnergyObject;
    void SetSendEnergyBollAction(Thing* owner, std::function<void(Ref<Object>)> action);

    void OnFirstFrame() override;
    static void Describe(Type<RewardViewRole>& type) { type.Needs("EnergyObject", &RewardViewRole::EnergyObject); }

private:
    void SetCurrentAnimationState(int hash);
    Ref<RewardViewRoleHash> animHash;
    Ref<Animator> roleAnimator;
    Event<Ref<Object>> sendEnergyBollAction;
};

// The reward after a task: the friend who was helped is happy, the learned letters dance, and the child gets an energy ball.
// Then the view calls the function given to Init, but stays open: its creator must remove it.
class RewardView : public Component {
public:
    Ref<Object> RoleParent;
    std::vector<Ref<Object>> WordsPosition;
    // RolePrefab: the friends' figures; the name of each figure begins with its role.
    // WordsPrefab: the letters of the alphabet; the name of each template begins with its letter.
    std::vector<std::shared_ptr<Template>> RolePrefab, WordsPrefab;
    // The letters' dances; the name of each graph begins with its letter. A letter without a graph here keeps the animations of
    // its template.
    std::vector<std::shared_ptr<AnimatorGraph>> WordsAnim;
    Ref<MainSceneEnergyBollUI> EnergyBoll;

    // Call this once, after creating the view. `words`: the learned letters; those beyond the last WordsPosition aren't shown.
    void Init(TaskRoleEnum role, Thing* owner, std::function<void()> compleCallback, const std::vector<std::string>& words);
    void ShowEnergyBoll(Ref<Object> energy) { Start(CreateEnergyBoll(energy)); }
    void Comple() { compleAction.Raise(); }
    static void Describe(Type<RewardView>& type);

private:
    Routine CreateEnergyBoll(Ref<Object> energy);
    void AddWord(const std::string& word, Ref<Object> place);
    Ref<RewardViewRole> roleScripte;
    Event<> compleAction;
};

}  // namespace police::town
