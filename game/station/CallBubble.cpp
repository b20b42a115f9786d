/*
 * Runs the visible and audible side of a call in the phone room. DialogPhone opens a bubble on the
 * map and puts the caller's figure before the camera of the live picture, while NPCPhone swaps the
 * caller's waiting sound for his report and animates him for as long as it lasts. Both look up
 * their data by case type in one table. BreakDialog slides in a button that ends the call early,
 * and ClickTavikPhone decides when the officer answers a tap.
 */
#include "station/CallBubble.h"

#include "parts/Utility.h"
#include "station/PhoneRoom.h"
#include "station/WallDisplay.h"
#include "world/Tween.h"

namespace police {
namespace {

// The caller of each case. Other values use the last row.
struct Call {
    CaseType type;
    float turn;          // of the bubble's shape, degrees. Visible only if it has a tail
    const char *waiting, *report;
    bool known = true;   // false: logged as a wrong case type
};
// The row for None must stay last, because CallOf falls back to the last row. A type without a row
// thus gets None's sounds and is reported like None.
constexpr Call Calls[] = {
    {CaseType::Steal, -260.1f, "01004妮莎通话待机", "01005"},
    {CaseType::Rob, -61.5f, "01007小鸭子通话待机", "01006"},
    {CaseType::Losthings, 30, "01005河马通话待机", "01007"},
    {CaseType::LostWay, -167.4f, "01008小刺猬通话待机", "01008"},
    {CaseType::Traffic, 3.2f, "01006小松鼠通话待机", "01009"},
    {CaseType::LostPet, 215, "01006小松鼠通话待机", "01013", false},
    {CaseType::Station, 126, "01006小松鼠通话待机", "01014", false},
    {CaseType::None, 0, "01006小松鼠通话待机", "01009", false},
};

const Call& CallOf(CaseType type) {
    for (const Call& call : Calls)
        if (call.type == type) return call;
    return std::end(Calls)[-1];
}

void ReportCase() { DebugBuild::LogError("错误的案件类型"); }

}  // namespace

// --- The bubble ---

void DialogPhone::Describe(Type<DialogPhone>& type) {
    type.Needs("backGround", &DialogPhone::backGround);
    type.Needs("baoanren", &DialogPhone::baoanren);
    type.Field("stars", &DialogPhone::stars);
    type.Field("initDialogList", &DialogPhone::initDialogList);
}

void DialogPhone::OnFirstFrame() { mapControl = object->GetAbove<MapControlPhone>(); }

// The bubble starts at a tenth of its size at the parent of targetposi and reaches targetposi in
// full size after 0.4 seconds. The talk starts even if no figure for the caller is found.
void DialogPhone::CreateDialog(CaseType caseType, Ref<Object> targetposi) {
    object->SetPosition(targetposi->Parent()->Position());    // it grows from there
    object->SetLocalScale(Vec3(0.1f));
    MoveTo(object, targetposi->Position(), 0.4f);
    ScaleTo(object, Vec3(1), 0.4f).With(Ease::BackOut);
    if (mapControl) mapControl->OnShowDialog();
    backGround->SetActive(true);
    for (Ref<Object> grown : {backGround, baoanren})    // the picture fills the bubble's window
        grown->SetLocalScale(Vec3(caseType == CaseType::Rob ? 1.2f : 1));
    baoanren->SetActive(true);

    const Call& call = CallOf(caseType);
    // Without a valid case the shape keeps the rotation it had before.
    if (call.type == CaseType::None) ReportCase();
    else backGround->SetLocalEuler({0, 0, call.turn});

    nowDialogObj = nullptr;
    // Figures are matched by object name, so renaming one in the scene sends its case to the
    // template below. If two have the same name, the later one is used.
    for (Ref<Object> dialog : initDialogList)
        if (dialog && dialog->name == NameOf(caseType)) nowDialogObj = dialog;
    if (!nowDialogObj) {
        DebugBuild::LogError("未知错误");
        if (auto made = resources.Load<Template>("Police/Phone/" + NameOf(caseType))) nowDialogObj = made->Make();
    }
    if (nowDialogObj) {
        nowDialogObj->SetPosition(Vec3(100));    // where the camera of the live picture looks
        nowDialogObj->SetActive(true);
    }
    TavikControlPhone::Instance()->StartTalk();
}

// Without a map the bubble just shrinks where it is. Otherwise it also moves to the pin whose case
// is the current one in DataManage, not the one given to CreateDialog.
void DialogPhone::Shrink() {
    ScaleTo(object, Vec3(0.1f), 0.5f);
    if (!mapControl) return;
    for (Ref<ChooseCasePhone> building : mapControl->choose) {
        if (building->caseType != DataManage::Instance().NowCaseType) continue;
        // The pin's local position becomes the bubble's local target, so both must be measured in
        // the same parent space.
        Vec3 place = building->object->LocalPosition();
        place.z = object->LocalPosition().z;    // stays in front of the other pins
        MoveLocalTo(object, place, 0.5f);
    }
    mapControl->ReturnOrigin();
}

void DialogPhone::Hide() {
    // This test has to come before the background is switched off. It keeps a repeated Hide() from
    // playing the stars again.
    if (stars && backGround->ActiveSelf()) stars->Play();
    backGround->SetActive(false);
    baoanren->SetActive(false);
    if (nowDialogObj) nowDialogObj->SetActive(false);
}

// --- The caller ---

void NPCPhone::Describe(Type<NPCPhone>& type) {
    type.Field("type", &NPCPhone::type);
    type.Needs("npc", &NPCPhone::npc);
    type.Field("phone", &NPCPhone::phone);
}

// LostPet, Station and None are logged here as wrong types but still get a waiting sound. The key
// is kept so that TalkPhone can stop that sound.
void NPCPhone::OnFirstFrame() {
    const Call& call = CallOf(type);
    if (!call.known) DebugBuild::Log("错误的案件类型");
    idleKey = call.waiting;
    idleSound = Sounds().PlaySceneSound(idleKey, 0.5f);
    if (idleSound) idleSound->SetVolume(0.7f);
}

float NPCPhone::TalkPhone() {
    SoundManager& sounds = Sounds();
    // The key is empty until OnFirstFrame has run; then there is no waiting sound to stop.
    if (!idleKey.empty()) sounds.DestorySound(idleKey, true);
    const Call& call = CallOf(type);
    if (call.type == CaseType::None) ReportCase();
    sounds.PlayVoice(call.report);
    // Set this before Speak starts, since Speak waits for soundLen. If the clip is not found the
    // length is 0, and the caller goes back to idle without a pause for speaking.
    soundLen = sounds.GetClipLength(call.report);
    Start(Speak());
    return soundLen;
}

Routine NPCPhone::Speak() {
    DebugBuild::Log("播放npc报案");
    auto tellBoth = [this](const char* trigger) {
        for (Ref<Animator> one : {npc, phone})
            if (one) one->SetTrigger(trigger);
    };
    tellBoth("speak");
    co_await GameSeconds(soundLen);
    tellBoth("idle");
}

// --- The button that skips ---

void BreakDialog::Describe(Type<BreakDialog>& type) {
    type.Needs("breakUI", &BreakDialog::breakUI);
    type.Method<&BreakDialog::OnClickBreakUI>("OnClickBreakUI");
}

void BreakDialog::OnFirstFrame() {
    button = breakUI->Get<Button>();
    rectTrans = breakUI->Get<Rect>();
    // The place where the scene puts the button is its visible place. It must be read before
    // ShowBreakUI moves the button.
    startPosi = rectTrans->position;
    upPosi = startPosi + Vec2(0, 300);
    breakUI->SetActive(false);
}

// Both directions share one tween name, so a new slide stops the running one. Otherwise two tweens
// would write the same y. The slide takes one second from wherever the button is now.
Tween BreakDialog::SlideTo(Vec2 to) {
    StopTweens("BreakDialog");
    return TweenTo(rectTrans.Get(), rectTrans->position.y, to.y, 1).Named("BreakDialog");
}

void BreakDialog::ShowBreakUI(Thing* owner, std::function<void()> callBackAction) {
    callBackOwner = owner;
    callBack = std::move(callBackAction);
    isClick = false;
    // A Hide() that is still sliding has switched this off.
    button->interactable = true;
    breakUI->SetActive(true);
    rectTrans->position = upPosi;
    SlideTo(startPosi);
}

void BreakDialog::OnClickBreakUI() {
    // Further taps are ignored until ShowBreakUI resets isClick. The callback below runs at once,
    // while the button stays visible for another half second.
    if (std::exchange(isClick, true)) return;
    After(GameSeconds(0.5), [this] { breakUI->SetActive(false); });
    if (callBackOwner && callBack) callBack();
}

void BreakDialog::Hide() {
    button->interactable = false;
    // The button ignores taps while it slides away and is made usable again once it is hidden.
    SlideTo(upPosi).OnComplete(this, [this] {
        button->interactable = true;
        breakUI->SetActive(false);
    });
}

// --- The officer's answers ---

void ClickTavikPhone::OnFirstFrame() {
    BaseClick::OnFirstFrame();
    Utility::OnStateEnterAction.Add<&ClickTavikPhone::StateEnter>(this);
}

void ClickTavikPhone::StateEnter(Animator& animator, const StateInfo& state) {
    // The action reports the states of other animators too.
    if (&animator != anima.Get()) return;
    if (state.IsName("待机") || state.IsName("待机1")) {
        // Entering an idle state opens three seconds in which a tap counts. The state that guides
        // him to the phone closes this window early.
        isIdle = true;
        After(GameSeconds(3), [this] { isIdle = false; });
    }
    if (state.IsName("引导接电话")) isIdle = false;
}

void ClickTavikPhone::OnClick() {
    TavikControlPhone& officer = *TavikControlPhone::Instance();
    if (officer.phoneState == PhoneState::kaiChang || !isIdle || !officer.isCanInteraction) return;
    // One tap uses up the window, so the next reaction has to wait until he enters an idle state
    // again.
    isIdle = false;
    anima->SetTrigger(officer.clickPhone->isOnPhoneCall ? "PhoneClick" : "idleClick");
}

}  // namespace police
