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

// The telephone on the desk: rings until it is answered, two rounds at a time.
class ClickPhone : public BaseClick {
public:
    Event<> OnPhoneClick;
    bool isOnPhoneCall = false;    // rings or has been picked up
    Ref<Animator> anima;
    Ref<ParticleSystem> effect, tipsEffect;
    float idleTime = 1;            // left before the next ring
    int phoneCallRing = 0;         // rounds in this ringing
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
    CallId guidance = 0;           // the officer's turn to the phone, a moment after it begins to ring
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
    void SetCaseType();    // books the case that has just ended
    void Enter();
    void Run();
    Routine KaiChang();
    Routine talk();
    Routine ChangeRoom();
    void BothPhones(const char* trigger);
    void StateEnter(Animator& animator, const StateInfo& stateInfo);
    void StateExit(Animator& animator, const StateInfo& stateInfo);
    Vec3 place{0};
    bool isOnReturnOrigi = false;
};

// The button in the corner: home, and while a call is on, back to the desk.
class UIControlPhone : public Singleton<UIControlPhone> {
public:
    Ref<Object> home, returnPhong;
    bool isHomeActive = true, isCanClick = true;
    bool isTakingPhone = false;    // asked by the back key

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
