#include "station/PhoneRoom.h"

#include "memory/LeagueTotal.h"
#include "memory/MapState.h"
#include "parts/SceneLoader.h"
#include "parts/Utility.h"
#include "shell/Ads.h"
#include "soundtrack/SoundManager.h"
#include "station/CallBubble.h"
#include "station/Dressed.h"
#include "station/WallDisplay.h"

namespace police {

namespace {

constexpr const char* ChangingRoom = "警察局内部场景_换衣间";
constexpr const char* RingSound = "CJ02_01电话响铃";
constexpr const char* HangUpSound = "CJ02_05塔维挂电话";

DataManage& Cases() { return DataManage::Instance(); }

// Replaces a movement that is still running.
Tween GoTo(Ref<Object> thing, Vec3 place, float height) {
    StopTweens(thing.Get());
    return MoveTo(thing, place + Vec3(0, height, 0), 1);
}

}  // namespace

// --- The telephone ---

void ClickPhone::Describe(Type<ClickPhone>& type) {
    type.Base<BaseClick>();
    type.Needs("anima", &ClickPhone::anima);
    type.Field("effect", &ClickPhone::effect);
    type.Field("tipsEffect", &ClickPhone::tipsEffect);
    type.Field("idleTime", &ClickPhone::idleTime);
    type.Field("isOnPhoneCall", &ClickPhone::isOnPhoneCall);
}

void ClickPhone::OnFirstFrame() {
    BaseClick::OnFirstFrame();
    place = object->Position();
    Utility::OnStateEnterAction.Add<&ClickPhone::StateEnter>(this);
    if (TavikControlPhone::Instance()->phoneState == PhoneState::idle) idleTime = chance.Range(1.0f, 1.5f);
    // After a case without a medal he has something to say first.
    if (Cases().isLoseGame) idleTime = Sounds().GetClipLength("01001") + 1;
}

void ClickPhone::OnFrame() {
    BaseClick::OnFrame();
    if (isEnd || TavikControlPhone::Instance()->phoneState != PhoneState::idle) return;
    if (idleTime > 0) idleTime -= clocks.frame;
    else OnPhoneCall();
}

void ClickPhone::OnPhoneCall() {
    if (std::exchange(isOnPhoneCall, true)) return;
    guidance = After(GameSeconds(0.5), [] {
        TavikControlPhone& officer = *TavikControlPhone::Instance();
        officer.clickTavik->LookAtPhone();
        officer.teacherPhone->StartTeach();
    });
    TavikControlPhone::Instance()->phoneState = PhoneState::ring;
    phoneCallRing = 0;
    anima->SetTrigger("Call");
    for (Ref<ParticleSystem> sparkles : {effect, tipsEffect})
        if (sparkles) sparkles->Play();
    TavikControlPhone::Instance()->mapTips->Stop();
}

void ClickPhone::PhongRingTime() {
    phoneCallRing++;
    Sounds().PlaySceneSound(RingSound, 0, true);
}

void ClickPhone::StateEnter(Animator& animator, const StateInfo& state) {
    if (&animator != anima.Get()) return;
    if (state.IsName("电话响起")) PhongRingTime();
    if (state.IsName("电话停止")) {
        // The animator may reach this state after the phone was answered.
        if (phoneCallRing > 1 && TavikControlPhone::Instance()->phoneState == PhoneState::ring && !isEnd) Stop();
        Sounds().DestorySound(RingSound, true);
    }
}

// Ends the ringing and all that points to it, whether it was answered or not.
void ClickPhone::Quieten() {
    for (Ref<ParticleSystem> sparkles : {effect, tipsEffect})
        if (sparkles) sparkles->Stop();
    delays.Cancel(std::exchange(guidance, 0));
    TavikControlPhone::Instance()->clickTavik->EndLookAt();
    Sounds().DestorySound(RingSound, true);
}

void ClickPhone::Stop() {
    TavikControlPhone::Instance()->phoneState = PhoneState::idle;
    idleTime = 5;
    isOnPhoneCall = false;
    anima->Play("idle");
    Quieten();
}

void ClickPhone::OnClick() {
    PhoneState now = TavikControlPhone::Instance()->phoneState;
    if (now == PhoneState::kaiChang || now == PhoneState::idle || isEnd) return;
    DebugBuild::Log("点击电话");
    OnPhoneClick.Raise();
    if (!isOnPhoneCall) return;
    TavikControlPhone::Instance()->mapTips->Stop();
    isEnd = true;
    TavikControlPhone::Instance()->teacherPhone->EndTeach();
    Quieten();
}

void ClickPhone::Take() {
    isOnPhoneCall = true;
    isEnd = true;
    anima->CrossFadeIn("拿起电话", 0.2f);
    GoTo(object, place, 0.1f).After(1);
    TavikControlPhone::Instance()->mapTips->Stop();
    Quieten();
}

void ClickPhone::ReturnToOrigin() {
    GoTo(object, place, 0).After(1);
    anima->CrossFadeIn("返回打电话", 0.2f);
}

void ClickPhone::InOrigin() {
    isEnd = false;
    isOnPhoneCall = false;
    idleTime = 5;
}

// --- The officer ---

void TavikControlPhone::Describe(Type<TavikControlPhone>& type) {
    type.Needs("mapTips", &TavikControlPhone::mapTips);
    type.Field("clickPhone", &TavikControlPhone::clickPhone);
    type.Needs("mapControl", &TavikControlPhone::mapControl);
    type.Needs("camera", &TavikControlPhone::camera);
    type.Needs("teacherPhone", &TavikControlPhone::teacherPhone);
    type.Field("cloths", &TavikControlPhone::cloths);
    type.Needs("dialog", &TavikControlPhone::dialog);
    type.Field("phoneState", &TavikControlPhone::phoneState);
    type.Field("isCanInteraction", &TavikControlPhone::isCanInteraction);
    type.Static("isPlayKaiChang", &TavikControlPhone::isPlayKaiChang);
    type.Method<&TavikControlPhone::PhoneEnd>("PhoneEnd");
}

void TavikControlPhone::OnCreated() {
    Singleton::OnCreated();
    anima = Get<Animator>();
    clickTavik = Get<ClickTavikPhone>();
    if (!clickPhone) clickPhone = Find<police::ClickPhone>();
    if (isPlayKaiChang) phoneState = PhoneState::kaiChang;
    MapMemory::mapState = MapState::StartAnima;
    SetCaseType();
    BannerAD::Show();
    DebugBuild::Log("ShowAdView函数调用");
}

void TavikControlPhone::SetCaseType() {
    DataManage& cases = Cases();
    if (cases.NowCaseType != CaseType::None) {
        CaseType before = cases.errorCaseType;
        if (cases.errorCount != 1) {
            DataManage::SetCaseType(cases.NowCaseType);
        } else if (before == cases.NowCaseType) {    // lost again
            DataManage::SetCaseType(cases.NowCaseType);
            cases.errorCaseType = CaseType::None;
        } else {
            cases.errorCaseType = cases.NowCaseType;
        }
    }
    cases.errorCount = 0;
    cases.NowCaseType = CaseType::None;
}

void TavikControlPhone::OnFirstFrame() {
    LeagueTotal::SendTotalTimeBegin("场景时长-接电话页面");
    place = object->Position();
    if (cloths) {
        Utility::AddSkinnedMeshFromModle(object, cloths);
        Dressed::Hide(object);
    }
    Utility::OnStateEnterAction.Add<&TavikControlPhone::StateEnter>(this);
    Utility::OnStateExitAction.Add<&TavikControlPhone::StateExit>(this);
    clickPhone->OnPhoneClick.Add<&TavikControlPhone::ClickPhone>(this);
    mapControl->OnClickMap.Add<&TavikControlPhone::ClickMap>(this);
    if (Ref<ControlUV> wipe = ControlUV::Ins()) wipe->StartTavikAnima(UVAnimaType::Out, this, [this] { Enter(); });
    else Enter();
}

void TavikControlPhone::Enter() {
    bool lost = Cases().isLoseGame;
    if (isPlayKaiChang) Start(KaiChang());
    anima->SetBool("loseGame", lost);
    if (lost) {
        Sounds().PlayVoice("01010");
        After(GameSeconds(Sounds().GetClipLength("01010")), [this] {
            DebugBuild::Log("PhoneState: " + InfoOf<PhoneState>().NameOf(int(phoneState)));
            if (phoneState == PhoneState::idle && isCanInteraction) anima->CrossFadeIn("待机", 0.2f);    // still at the desk
        });
    }
    if (!lost && !isPlayKaiChang && isCanInteraction) anima->CrossFadeIn("待机", 0.1f);
    isPlayKaiChang = false;
}

Routine TavikControlPhone::KaiChang() {
    Sounds().PlayVoice("01001");
    co_await GameSeconds(Sounds().GetClipLength("01001"));
    anima->CrossFadeIn("敬礼", 0.1f);
    Sounds().PlaySceneSound("01001塔维敬礼");
    co_await GameSeconds(1.6);
    Sounds().PlayVoice("01011");
    co_await GameSeconds(Sounds().GetClipLength("01011"));
    anima->CrossFadeIn("待机", 0.1f);
}

void TavikControlPhone::ClickMap() {
    if (phoneState == PhoneState::kaiChang || phoneState == PhoneState::mapIdle || phoneState == PhoneState::mapTalk) return;
    if (isCanInteraction) Run();
}

void TavikControlPhone::ClickPhone() {
    if (!isCanInteraction) return;
    if (phoneState == PhoneState::ring) {
        Cases().NowCaseType = Cases().GetDefaultCase();
        DebugBuild::Log(NameOf(Cases().NowCaseType) + ",ClickPhone");
        dialog->Hide();
    }
    Run();
}

void TavikControlPhone::Run() {
    teacherPhone->EndTeach();
    isCanInteraction = false;
    anima->CrossFadeIn("拿起电话", 0.2f);
    GoTo(object, place, 0.1f).After(1);
    clickPhone->Take();
    camera->MoveToMap();
    Sounds().PlaySceneSound("CJ02_02塔维跑向显示屏");
    LeagueTotal::SendEventByNoLabel("zqmpl002");
}

void TavikControlPhone::StateEnter(Animator& animator, const StateInfo& state) {
    if (&animator != anima.Get()) return;
    if (state.IsName("待机") && phoneState == PhoneState::kaiChang) phoneState = PhoneState::idle;
    if (state.IsName("拿起电话")) {
        Sounds().DestorySound("01002", false);
        Sounds().PlaySceneSound("01002塔维拿起电话");
        OnMoveToMap.Raise();
        UIControlPhone::Instance()->Change2Return(true);
        Sounds().DestorySound("01001", true);
    }
    if (state.IsName("沮丧说话")) Sounds().DestorySound("01001", true);
    if (state.IsName("返回打电话")) UIControlPhone::Instance()->Change2Return(false);
    if (state.IsName("引导接电话"))
        Sounds().PlayVoice("01002", 0, false, this, [this] { anima->SetTrigger("idleClick"); });
}

void TavikControlPhone::StateExit(Animator& animator, const StateInfo& state) {
    if (&animator != anima.Get()) return;
    if (state.IsName("拿起电话") && !isOnReturnOrigi) onMoveToMapComplete.Raise();
    if (state.IsName("沮丧说话")) Sounds().DestorySound("01010", true);
    if (state.IsName("引导接电话")) {
        Sounds().DestorySound("01002", false);
        anima->ResetTrigger("PhoneClick");    // set by a tap while he was already pointing at the phone
    }
    if (state.IsName("关电话")) {
        DebugBuild::Log("关电话");
        Start(ChangeRoom());
    }
    if (state.IsName("返回打电话")) {
        isOnReturnOrigi = false;
        Cases().NowCaseType = CaseType::None;
        isCanInteraction = true;
        phoneState = PhoneState::idle;
        clickPhone->InOrigin();
    }
}

Routine TavikControlPhone::ChangeRoom() {
    std::shared_ptr<Loading> next = SceneLoader::LoadSceneAsync(ChangingRoom);
    Cases().isLoseGame = true;    // until the case has its medal
    co_await GameSeconds(1);
    if (Ref<ControlUV> wipe = ControlUV::Ins()) wipe->StartTavikAnima(UVAnimaType::In, this, [next] { next->allowed = true; });
    else next->allowed = true;
}

void TavikControlPhone::TriggerBoth(const char* trigger) {
    anima->SetTrigger(trigger);
    clickPhone->anima->SetTrigger(trigger);
}

Routine TavikControlPhone::talk() {
    DebugBuild::Log("塔维和报案人说话");
    CaseType now = Cases().NowCaseType;
    if (DataManage::GetMedalType(now) != MedalType::None) BreakDialog::Instance()->ShowBreakUI(this, [this] { BreakCall(); });
    TriggerBoth("speak");
    Sounds().PlayVoice("01003");
    co_await GameSeconds(Sounds().GetClipLength("01003") + 0.5);

    Ref<NPCPhone> reporter = Find<NPCPhone>();
    float length = reporter ? reporter->TalkPhone() : 0;
    anima->SetBool("stolen", now == CaseType::Rob || now == CaseType::Station);
    anima->SetBool("jam", now == CaseType::Traffic);
    TriggerBoth("PhoneIdle");
    co_await GameSeconds(length + 0.5);

    const char* answer = now == CaseType::LostWay ? "01012" : "01004";
    TriggerBoth("speak");
    Sounds().PlayVoice(answer);
    co_await GameSeconds(Sounds().GetClipLength(answer) + 0.5);

    phoneState = PhoneState::end;
    UIControlPhone::Instance()->MoveUpUI();
    TriggerBoth("PhoneEnd");
    if (reporter) reporter->npc->SetTrigger("PhoneEnd");
    Sounds().PlaySceneSound(HangUpSound);
    BreakDialog::Instance()->Hide();
    co_await GameSeconds(0.5);    // the caller waves
    dialog->Shrink();
    co_await GameSeconds(0.5);
    dialog->Hide();
}

void TavikControlPhone::BreakCall() {
    if (phoneState == PhoneState::end) return;    // he has hung up already
    Sounds().ClearSound();
    StopRoutines();
    TriggerBoth("PhoneEnd");
    Sounds().PlaySceneSound(HangUpSound);
    dialog->Hide();
    mapControl->ReturnOrigin();
    UIControlPhone::Instance()->MoveUpUI();
    phoneState = PhoneState::end;
    LeagueTotal::SendEventByNoLabel("zqmpl003");
}

void TavikControlPhone::ReturnOrigin() {
    if (phoneState == PhoneState::end || std::exchange(isOnReturnOrigi, true)) return;
    BreakDialog::Instance()->Hide();
    StopRoutines();
    GoTo(object, place, 0);
    anima->CrossFadeIn("返回打电话", 0.2f);
    for (const char* old : {"rota", "rotaEnd", "PhoneClick"}) anima->ResetTrigger(old);
    clickPhone->ReturnToOrigin();
    camera->ReturnOrigin();
    Sounds().ClearSound();
    dialog->Hide();
    mapControl->ReturnOrigin();
    Sounds().PlaySceneSound("CJ02_07塔维跑回桌前放手机");
    Sounds().PlaySceneSound("01009塔维放手机");
    DataManage::SetCaseType(Cases().NowCaseType);    // the next ring offers the next case
}

void TavikControlPhone::OnDestroyed() {
    LeagueTotal::SendTotalTimeEnd("场景时长-接电话页面");
    Singleton::OnDestroyed();
}

// --- The button in the corner ---

void UIControlPhone::Describe(Type<UIControlPhone>& type) {
    type.Needs("home", &UIControlPhone::home);
    type.Needs("returnPhong", &UIControlPhone::returnPhong);
    type.Field("isCanClick", &UIControlPhone::isCanClick);
    type.Field("isTakingPhone", &UIControlPhone::isTakingPhone);
    type.Method<&UIControlPhone::LoadScene>("LoadScene");
}

void UIControlPhone::OnFirstFrame() { button = home->Parent()->Get<Button>(); }

Tween UIControlPhone::Lift(float height) {
    Object* panel = home->Parent();
    return GoTo(panel, panel->Parent()->Position(), height);
}

void UIControlPhone::LoadScene() {
    if (!isCanClick) return;
    if (!home->ActiveSelf()) return TavikControlPhone::Instance()->ReturnOrigin();
    After(GameSeconds(0.5), [] { SceneLoader::Instance().LoadScene("开场"); });
}

void UIControlPhone::MoveUpUI() {
    Lift(2);
    isCanClick = false;
}

void UIControlPhone::Change2Return(bool isTakePhone) {
    button->interactable = false;
    Lift(2).After(0.5f).OnComplete(this, [this, isTakePhone] {
        home->SetActive(!isHomeActive);
        returnPhong->SetActive(isHomeActive);
        isHomeActive = !isHomeActive;
        Lift(0).OnComplete(this, [this, isTakePhone] {
            button->interactable = true;
            if (isTakePhone) isTakingPhone = true;
        });
    });
}

}  // namespace police
