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
    std::vector<Ref<Object>> initDialogList;    // one a case, by its name
    Ref<Object> nowDialogObj;
    Ref<Object> place;                          // where it is open; what leads there from the building lies below it

    void CreateDialog(CaseType caseType, Ref<Object> targetposi);    // opens it there and begins the call
    void Hide();

    void OnFirstFrame() override;
    static void Describe(Type<DialogPhone>& type);
};

// Who reports a case.
class NPCPhone : public Component {
public:
    CaseType type = CaseType::Steal;
    Ref<Animator> npc, phone;
    float soundLen = 3;

    float TalkPhone();    // his turn; seconds that he speaks

    void OnFirstFrame() override;
    static void Describe(Type<NPCPhone>& type);

private:
    Routine Speak();
    AudioRecord idleSound;
    std::string idleKey;
};

// The button that ends a call early, for who has heard it before.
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
    Vec2 startPosi{0}, upPosi{0};    // in the picture, above it
};

// The officer answers a tap while he waits for a call.
class ClickTavikPhone : public BaseClick {
public:
    Ref<Animator> anima;
    bool isIdle = true;

    void LookAtPhone() {
        anima->ResetTrigger("rotaEnd");    // of a ringing to which he did not turn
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
