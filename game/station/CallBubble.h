#pragma once

#include "memory/CaseState.h"
#include "motion/Animator.h"
#include "soundtrack/SoundManager.h"
#include "touch/InputBases.h"
#include "ui/Rect.h"
#include "ui/Widgets.h"

namespace police {

class MapControlPhone;

// The speech bubble on the wall display, with the caller in it.
class DialogPhone : public Component {
public:
    Ref<Object> backGround, baoanren;           // the bubble, turned towards the building; the caller's live picture
    Ref<MapControlPhone> mapControl;
    std::vector<Ref<Object>> initDialogList;    // the callers, each named as its case
    Ref<Object> nowDialogObj;
    Ref<Object> place;                          // the open bubble's position, with the drops that link it to the building

    void CreateDialog(CaseType caseType, Ref<Object> targetposi);    // opens it there and begins the call
    void Hide();

    void OnFirstFrame() override;
    static void Describe(Type<DialogPhone>& type);
};

// A caller who reports a case.
class NPCPhone : public Component {
public:
    CaseType type = CaseType::Steal;
    Ref<Animator> npc, phone;
    float soundLen = 3;

    float TalkPhone();    // starts his report; returns its length in seconds

    void OnFirstFrame() override;
    static void Describe(Type<NPCPhone>& type);

private:
    Routine Speak();
    AudioRecord idleSound;
    std::string idleKey;
};

// The button that ends a call early. Shown if the case already has a medal.
class BreakDialog : public Singleton<BreakDialog> {
public:
    Ref<Object> breakUI;

    void ShowBreakUI(Thing* owner, std::function<void()> callBackAction);
    void OnClickBreakUI();
    void Hide();

    void OnFirstFrame() override;
    static void Describe(Type<BreakDialog>& type);

private:
    Tween SlideTo(Vec2 to);
    std::function<void()> callBack;
    Ref<Thing> callBackOwner;
    bool isClick = false;
    Ref<Button> button;
    Ref<Rect> rectTrans;
    Vec2 startPosi{0}, upPosi{0};    // on the screen; above it
};

// Lets the officer react to taps while he waits for a call.
class ClickTavikPhone : public BaseClick {
public:
    Ref<Animator> anima;
    bool isIdle = true;

    void LookAtPhone() {
        anima->ResetTrigger("rotaEnd");    // may be left from an earlier ringing
        anima->SetTrigger("rota");
    }
    void EndLookAt() { anima->SetTrigger("rotaEnd"); }

    void OnCreated() override { anima = Get<Animator>(); }
    void OnFirstFrame() override;

protected:
    void OnClick() override;

private:
    void StateEnter(Animator& animator, const StateInfo& stateInfo);
};

}  // namespace police
