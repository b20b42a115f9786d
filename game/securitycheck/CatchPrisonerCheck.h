#pragma once

#include "memory/CaseState.h"
#include "motion/Animator.h"
#include "securitycheck/NPCImageCheck.h"
#include "touch/InputBases.h"

namespace police {

// Officer Tavik at the luggage belt. When the suitcases are on the belt, he tells the child what to do. When tapped,
// he looks at the suitcases.
class ClickTavikCheck : public BaseClick {
public:
    bool isCanClick = true;                  // false while he talks or looks at the suitcases

    void Say(const std::string& voice);      // plays the recording of this name, for example "04001"; the officer points

    void OnFirstFrame() override;
    static void Describe(Type<ClickTavikCheck>& type);

protected:
    void OnClick() override;

private:
    void Init();
    void OnStateEnter(Animator& animator, const StateInfo& state);
};

// Shows how the officer catches the thief, then opens the prison scene.
class CatchPrisonerCheck : public Singleton<CatchPrisonerCheck> {
public:
    std::vector<Ref<Animator>> npcObjs;      // the three possible thieves, by NPCType; only the real thief is shown
    std::vector<Ref<Object>> endPoint;       // where the officer catches each thief, by NPCType
    Ref<Animator> tavikAnima;
    Ref<Object> succeedEffect;               // shown one second after the catch begins
    Ref<Object> thiefsSuitcasePoint;         // where the thief's own suitcase stands
    std::vector<Ref<Object>> hands;          // the left and right hand of each thief, by NPCType, and then of the officer
    Ref<Object> stolenSuitcase;              // hidden until the thief gives it back to the officer
    Ref<Animator> owner;                     // of the stolen suitcase; he comes running to ownerPoint
    Ref<Object> ownerPoint;

    void ShowCatch();
    // Returns the name of the thief whose NPCType is `type`.
    static std::string GetName(int type) { return NPCImageCheck::GetName(type); }

    void OnCreated() override;
    static void Describe(Type<CatchPrisonerCheck>& type);

private:
    void PlayAnimaSound(int type);
    Routine move();
    Routine GiveBack(Ref<Animator> thief, Ref<Object> thiefsSuitcase);    // what he took comes out of his suitcase
};

}  // namespace police
