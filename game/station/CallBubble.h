#pragma once

#include "memory/CaseState.h"
#include "motion/Animator.h"
#include "soundtrack/SoundManager.h"
#include "touch/InputBases.h"
#include "ui/Rect.h"
#include "ui/Widgets.h"
#include "view/Particles.h"

namespace police {

class MapControlPhone;

// The speech bubble that opens on the wall display of the phone room during a call, and shows the caller live.
class DialogPhone : public Component {
public:
    Ref<Object> backGround, baoanren;           // baoanren shows the caller's live picture in the bubble
    Ref<ParticleSystem> stars;                  // play where the bubble vanishes; may be null
    Ref<MapControlPhone> mapControl;
    std::vector<Ref<Object>> initDialogList;    // the callers' figures, each named like its CaseType, such as "Steal"
    Ref<Object> nowDialogObj;                   // the current caller's figure

    void CreateDialog(CaseType caseType, Ref<Object> targetposi);    // opens the bubble at targetposi and starts the call
    void Shrink();                              // the bubble and its pin return to the caller's place on the map
    void Hide();

    void OnFirstFrame() override;
    static void Describe(Type<DialogPhone>& type);
};

// A caller who reports a case.
class NPCPhone : public Component {
public:
    CaseType type = CaseType::Steal;
    Ref<Animator> npc, phone;    // npc animates the caller, phone his telephone
    float soundLen = 3;          // length of his report in seconds

    float TalkPhone();    // starts his report; returns its length in seconds

    void OnFirstFrame() override;
    static void Describe(Type<NPCPhone>& type);

private:
    Routine Speak();
    AudioRecord idleSound;
    std::string idleKey;
};

// The button that ends a call early. Shown only if the child has already won a medal for the case. A tap calls callBackAction,
// unless `owner` has been destroyed.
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
    Vec2 startPosi{0}, upPosi{0};    // upPosi is above the screen, where the button is hidden
};

// Lets the officer react to taps while he waits for a call.
class ClickTavikPhone : public BaseClick {
public:
    Ref<Animator> anima;
    bool isIdle = true;              // true while he reacts to taps

    void LookAtPhone() {
        anima->ResetTrigger("rotaEnd");    // an earlier EndLookAt() may have left this trigger set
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
