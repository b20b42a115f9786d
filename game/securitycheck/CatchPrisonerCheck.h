#pragma once

#include "memory/CaseState.h"
#include "motion/Animator.h"
#include "securitycheck/NPCImageCheck.h"
#include "touch/InputBases.h"

namespace police {

// Officer Tavik at the belt: tells the child what to do once the suitcases are there.
class ClickTavikCheck : public BaseClick {
public:
    bool isCanClick = true;                  // false while he points or looks down

    void Say(const std::string& voice);      // wakes up and points

    void OnFirstFrame() override;
    static void Describe(Type<ClickTavikCheck>& type);

protected:
    void OnClick() override;

private:
    void Init();
    void OnStateEnter(Animator& animator, const StateInfo& state);
};

// Shows how the thief is caught, then opens the prison.
class CatchPrisonerCheck : public Singleton<CatchPrisonerCheck> {
public:
    std::vector<Ref<Animator>> npcObjs;      // the thieves, by NPCType
    std::vector<Ref<Object>> endPoint;       // where the officer catches each of them
    Ref<Animator> tavikAnima;
    Ref<Object> succeedEffect;

    void ShowCatch();
    static std::string GetName(int type) { return NPCImageCheck::GetName(type); }

    void OnCreated() override;
    static void Describe(Type<CatchPrisonerCheck>& type);

private:
    void PlayAnimaSound(int type);
    Routine move();
};

}  // namespace police
