#pragma once

#include "motion/Animator.h"
#include "town/MainSceneEnergyBollUI.h"
#include "town/CommonData.h"

namespace police::town {

// The states of who hands over the reward.
class RewardViewRoleHash : public Component {
public:
    int HappyState = AnimatorHash("Base Layer.开心"), SendEnergyBollState = AnimatorHash("Base Layer.送能量球"),
        SendEnergyBollEndState = AnimatorHash("Base Layer.送能量球待机");
    static void Describe(Type<RewardViewRoleHash>&) {}
};

// Who hands over a ball of energy, and tells when it is held out.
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

// After a task: whoever had asked for help is happy, the letters that were learned dance, and a ball of energy is handed
// over. It stays until its maker takes it away.
class RewardView : public Component {
public:
    Ref<Object> RoleParent;
    std::vector<Ref<Object>> WordsPosition;
    // By name: figures as their role, letters and their movements by the first letter. A letter without movements of its
    // own keeps those that it comes with.
    std::vector<std::shared_ptr<Template>> RolePrefab, WordsPrefab;
    std::vector<std::shared_ptr<AnimatorGraph>> WordsAnim;
    Ref<MainSceneEnergyBollUI> EnergyBoll;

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
