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

enum class PhoneState {
    idle,       // at the desk; the next ring is on its way
    kaiChang,   // the salute on the first visit after the title
    ring,
    mapIdle,    // before the wall display: the child picks a case
    mapTalk,    // a case is shown or talked about
    end         // hung up; the scene is about to change
};

// The telephone on the desk. It rings twice, pauses and repeats until it is answered.
class ClickPhone : public BaseClick {
public:
    Event<> OnPhoneClick;
    bool isOnPhoneCall = false;    // rings or has been picked up
    Ref<Animator> anima;
    Ref<ParticleSystem> effect, tipsEffect;
    float idleTime = 1;            // seconds until the next ring
    int phoneCallRing = 0;         // rings since the last pause
    bool isEnd = false;            // answered

    void Take();
    void ReturnToOrigin();
    void InOrigin();
    void Idle() { anima->SetTrigger("idle"); }
    void Stop();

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
    CallId guidance = 0;           // the delay until the officer turns to the ringing phone
};

// Officer Tavik in the phone room, where every case begins and where each one ends.
class TavikControlPhone : public Singleton<TavikControlPhone> {
public:
    inline static bool isPlayKaiChang = true;    // salutes on the next entry

    Event<> OnMoveToMap, onMoveToMapComplete;    // he begins to pick up the phone; he has it
    Ref<MapTipsEffectPhone> mapTips;
    Ref<police::ClickPhone> clickPhone;
    Ref<MapControlPhone> mapControl;
    Ref<CameraPhone> camera;
    Ref<TeacherPhone> teacherPhone;
    Ref<Object> cloths;
    Ref<DialogPhone> dialog;
    bool isCanInteraction = true;
    PhoneState phoneState = PhoneState::idle;
    Ref<Animator> anima;
    Ref<ClickTavikPhone> clickTavik;

    void ClickMap();
    void ClickPhone();
    void StartTalk() { Start(talk(), "talk"); }
    void BreakCall();
    void ReturnOrigin();
    void PhoneEnd() { anima->SetTrigger("run"); }

    void OnCreated() override;
    void OnFirstFrame() override;
    void OnDestroyed() override;
    static void Describe(Type<TavikControlPhone>& type);

private:
    void SetCaseType();    // counts the last case as played, or offers it again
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

// The button in the corner: leads to the title or, during a call, back to the desk.
class UIControlPhone : public Singleton<UIControlPhone> {
public:
    Ref<Object> home, returnPhong;
    bool isHomeActive = true, isCanClick = true;
    bool isTakingPhone = false;    // during a call; read by the back key

    void LoadScene();
    void MoveUpUI();
    void Change2Return(bool isTakePhone);

    void OnFirstFrame() override;
    static void Describe(Type<UIControlPhone>& type);

private:
    Tween Lift(float height);    // above its place in the corner
    Ref<Button> button;
};

}  // namespace police
