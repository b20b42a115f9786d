#pragma once

#include "memory/CaseState.h"
#include "motion/Animator.h"
#include "touch/InputBases.h"
#include "ui/Widgets.h"
#include "view/Particles.h"
#include "world/Tween.h"

namespace police {

class CameraPhone;
class ClickTavikPhone;
class DialogPhone;
class MapControlPhone;
class MapTipsEffectPhone;
class TeacherPhone;

// What officer Tavik does in the phone room.
enum class PhoneState {
    idle,       // he is at the desk, and the telephone is silent
    kaiChang,   // he greets the child, on the first visit after the title
    ring,       // he is at the desk, and the telephone rings
    mapIdle,    // he is at the wall display and waits until the child chooses a case there
    mapTalk,    // he is at the wall display and talks to the caller
    end         // he has hung up; the changing room is loaded next
};

// The telephone on the desk. It rings twice, then pauses, again and again until it is answered.
class ClickPhone : public BaseClick {
public:
    Event<> OnPhoneClick;
    bool isOnPhoneCall = false;    // true while the telephone rings and while the officer holds it
    Ref<Animator> anima;
    Ref<ParticleSystem> effect, tipsEffect;    // shown while the telephone rings; may be null
    float idleTime = 1;            // seconds until the telephone starts to ring
    int phoneCallRing = 0;         // number of rings since the last pause
    bool isEnd = false;            // true once the telephone was answered

    void Take();                   // call when the officer takes the telephone
    void ReturnToOrigin();         // call when the officer carries the telephone back to the desk
    void InOrigin();               // call when the telephone is back on the desk
    void Idle() { anima->SetTrigger("idle"); }
    void Stop();                   // ends the ringing; after five seconds the telephone rings again

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<ClickPhone>& type);

protected:
    void OnClick() override;

private:
    void OnPhoneCall();
    void PhongRingTime();
    void StateEnter(Animator& animator, const StateInfo& stateInfo);
    void Quieten();
    Vec3 place{0};
    CallId guidance = 0;           // timer that turns the officer to the ringing telephone
};

// Officer Tavik in the phone room, where every case begins. He answers the telephone on the desk or goes to the wall display,
// where the child chooses a case. He talks to the caller, and leaves for the changing room.
class TavikControlPhone : public Singleton<TavikControlPhone> {
public:
    inline static bool isPlayKaiChang = true;    // true: he greets the child the next time the scene opens

    // OnMoveToMap is raised when he sets off for the wall display, onMoveToMapComplete when he arrives there.
    Event<> OnMoveToMap, onMoveToMapComplete;
    Ref<MapTipsEffectPhone> mapTips;
    Ref<police::ClickPhone> clickPhone;
    Ref<MapControlPhone> mapControl;
    Ref<CameraPhone> camera;
    Ref<TeacherPhone> teacherPhone;
    Ref<Object> cloths;                          // the outfit that he wears; may be null
    Ref<DialogPhone> dialog;
    bool isCanInteraction = true;
    PhoneState phoneState = PhoneState::idle;
    Ref<Animator> anima;
    Ref<ClickTavikPhone> clickTavik;

    void ClickMap();        // called when the wall display is tapped
    void ClickPhone();      // called when the telephone is tapped
    void StartTalk() { Start(talk(), "talk"); }
    void BreakCall();       // hangs up early; he leaves for the changing room
    void ReturnOrigin();    // leads him back to the desk
    void PhoneEnd() { anima->SetTrigger("run"); }

    void OnCreated() override;
    void OnFirstFrame() override;
    void OnDestroyed() override;
    static void Describe(Type<TavikControlPhone>& type);

private:
    // Decides which case the telephone offers next. If the child failed exactly once in the last case, that case is offered
    // a second time, but not a third.
    void SetCaseType();
    void Enter();
    void Run();
    Routine KaiChang();
    Routine talk();
    Routine ChangeRoom();
    void TriggerBoth(const char* trigger);
    void StateEnter(Animator& animator, const StateInfo& stateInfo);
    void StateExit(Animator& animator, const StateInfo& stateInfo);
    Vec3 place{0};
    bool isOnReturnOrigi = false;
};

// The button in the corner of the phone room. It leads to the title or, while the officer is at the wall display, back to the
// desk.
class UIControlPhone : public Singleton<UIControlPhone> {
public:
    Ref<Object> home, returnPhong; // the two pictures of the button
    bool isHomeActive = true, isCanClick = true;
    bool isTakingPhone = false;    // true: the back key acts like this button; false: the key leads to the title

    void LoadScene();
    void MoveUpUI();               // moves the button off the screen, for good
    // Switches the button between its two targets, title and desk. isTakePhone: true if the new target is the desk.
    void Change2Return(bool isTakePhone);

    void OnFirstFrame() override;
    static void Describe(Type<UIControlPhone>& type);

private:
    Tween Lift(float height);    // moves the button to this height above its place in the corner
    Ref<Button> button;
};

}  // namespace police
