#include "securitycheck/CatchPrisonerCheck.h"

#include <utility>

#include "core/ObjectExtensions.h"
#include "parts/SceneLoader.h"
#include "parts/Utility.h"
#include "physics/Colliders.h"
#include "securitycheck/Belt.h"
#include "securitycheck/CameraCheck.h"
#include "securitycheck/ClickLeftRightButton.h"
#include "securitycheck/CluesUICheck.h"
#include "securitycheck/Passengers.h"
#include "securitycheck/SecurityCheckControl.h"
#include "securitycheck/TeacherCheck.h"
#include "soundtrack/SoundManager.h"
#include "station/Dressed.h"
#include "station/StolenThings.h"
#include "station/Suspects.h"
#include "world/Tween.h"

namespace police {

// --- The officer ---

void ClickTavikCheck::Describe(Type<ClickTavikCheck>& type) {
    type.Base<BaseClick>();
    type.Field("isCanClick", &ClickTavikCheck::isCanClick);
}

void ClickTavikCheck::OnFirstFrame() {
    BaseClick::OnFirstFrame();
    Dressed::DressCaseCloths(object, CaseType::Steal);
    Utility::OnStateEnterAction.Add<&ClickTavikCheck::OnStateEnter>(this);
    PutDownControlCheck::Instance()->onComplete.Add<&ClickTavikCheck::Init>(this);
}

void ClickTavikCheck::Init() {
    Say("04003");
    TeacherCheck::Instance()->Teach1();
}

void ClickTavikCheck::Say(const std::string& voice) {
    Sounds().PlayVoice(voice);
    Get<Animator>()->SetTrigger("isTalkEnd");
}

void ClickTavikCheck::OnStateEnter(Animator&, const StateInfo& state) {
    if (state.IsName("待机") || state.IsName("待机1")) isCanClick = true;
    if (state.IsName("点击")) Sounds().PlaySceneSound("05001塔维看行李箱");
    if (state.IsName("点击") || state.IsName("04_zk_shuohua")) isCanClick = false;
}

void ClickTavikCheck::OnClick() {
    if (isCanClick) Get<Animator>()->SetTrigger("click");
}

// --- The catch ---

void CatchPrisonerCheck::Describe(Type<CatchPrisonerCheck>& type) {
    type.Field("npcObjs", &CatchPrisonerCheck::npcObjs);
    type.Field("endPoint", &CatchPrisonerCheck::endPoint);
    type.Needs("tavikAnima", &CatchPrisonerCheck::tavikAnima);
    type.Needs("succeedEffect", &CatchPrisonerCheck::succeedEffect);
    type.Needs("thiefsSuitcasePoint", &CatchPrisonerCheck::thiefsSuitcasePoint);
    type.Field("hands", &CatchPrisonerCheck::hands);
    type.Needs("stolenSuitcase", &CatchPrisonerCheck::stolenSuitcase);
    type.Needs("owner", &CatchPrisonerCheck::owner);
    type.Needs("ownerPoint", &CatchPrisonerCheck::ownerPoint);
}

void CatchPrisonerCheck::OnCreated() {
    Singleton::OnCreated();
    for (Ref<Animator> thief : npcObjs) thief->object->SetActive(false);
}

void CatchPrisonerCheck::ShowCatch() {
    CluesUICheck::Instance()->object->SetActive(false);
    ClickLeftRightButton::Instance()->object->SetActive(false);    // the scanner's screen is empty
    UIControlCheck::Instance()->HideUI();
    CameraCheck::Instance()->Move2Catch();
    Start(move());
}

void CatchPrisonerCheck::PlayAnimaSound(int type) {
    Sounds().PlaySceneSound(SuspectOf(NPCType(type))->caught);
}

Routine CatchPrisonerCheck::GiveBack(Ref<Animator> thief, Ref<Object> thiefsSuitcase) {
    co_await StateEntered(thief, "归还");
    thiefsSuitcase->Get<Animator>()->SetTrigger("open");
    stolenSuitcase->SetActive(true);

    // It rises out of his suitcase, and then lies on both hands of whoever holds it.
    const Vec3 inside = thiefsSuitcase->ToWorld({0, 0.16f, 0}), above = thiefsSuitcase->ToWorld({0, 0.62f, 0});
    const Quat upright = thiefsSuitcase->Rotation(), held = stolenSuitcase->LocalRotation();
    auto on = [this](NPCType whose) {    // None: the officer's
        const size_t left = 2 * size_t(whose);
        return (hands.at(left)->Position() + hands.at(left + 1)->Position()) / 2.0f + Vec3(0, 0.07f, 0);    // above the palms
    };
    constexpr float Length = 2;    // seconds until the officer holds it still
    TweenTo(stolenSuitcase.Get(), [] { return 0.0f; }, [=, this](float time) {
        // Returns the progress of a movement between these seconds. The lid is open at 0.24 s.
        auto share = [time](float start, float end) { return Eased(Ease::Soft, Clamp01((time - start) / (end - start))); };
        const float rise = share(0.24f, 0.55f), grasp = share(0.45f, 0.75f), take = share(1.3f, 1.55f);
        const Vec3 thiefs = Lerp(Lerp(inside, above, rise), on(SecurityCheckControl::Prisoner), grasp);
        stolenSuitcase->SetPosition(Lerp(thiefs, on(NPCType::None), take));
        stolenSuitcase->SetRotation(Slerp(upright, stolenSuitcase->Parent()->Rotation() * held, take));
        stolenSuitcase->SetLocalScale(Vec3(Lerp(Lerp(0.5f, 0.85f, rise), 1.0f, take)));
    }, Length, Length).With(Ease::Linear);
}

Routine CatchPrisonerCheck::move() {
    const size_t type = size_t(SecurityCheckControl::Prisoner);
    After(RealSeconds(1), [this] { succeedEffect->SetActive(true); });
    for (Ref<Collider> collider : tavikAnima->object->GetAll<Collider>()) collider->SetEnabled(false);
    Ref<Animator> thief = npcObjs.at(type);
    thief->object->SetActive(true);
    const std::vector<Ref<Object>>& suitcases = LuggageCheck::Instance()->threeBox;
    Ref<Object> suitcase = suitcases.at(size_t(SecurityCheckControl::Instance()->PrisonerBoxIndex));
    float x = -4.35f;    // metres; the others have passed the scanner, and lie at the picture's edge, behind nobody
    for (Ref<Object> other : suitcases)
        if (other != suitcase) SetX(*other, std::exchange(x, x - 1.4f));
    suitcase->SetPosition(thiefsSuitcasePoint->Position());
    suitcase->SetRotation(thiefsSuitcasePoint->Rotation());
    Start(GiveBack(thief, suitcase));

    // Tavik comes running from behind, so that the child sees his face, and takes hold of the thief.
    constexpr Vec3 Way{2.9f, 0, 1.2f};
    Ref<Object> officer = tavikAnima->object, place = endPoint.at(type);
    officer->SetPosition(place->Position() - Way);
    officer->SetRotation(Slerp(place->Rotation(), LookRotation(Way), 0.6f));
    tavikAnima->SetInt("catch", -1);    // nobody yet
    tavikAnima->Play("跑步");
    MoveTo(officer, place->Position(), 1).With(Ease::Linear).OnComplete(this, [this, officer, place, thief, type] {
        tavikAnima->SetInt("catch", int(type));
        thief->SetTrigger("catch");
        RotateTo(officer, place->Rotation(), 0.25f);
    });
    owner->object->SetActive(true);
    FetchOwner(owner, ownerPoint, 1.6f);
    PlayAnimaSound(int(type));
    const float spoken = Sounds().PlayVoice("04005", 1)->Length();
    co_await GameSeconds(std::max(SuspectOf(SecurityCheckControl::Prisoner)->catchTime, spoken) + 1.5f);
    SceneLoader::Instance().LoadScene("警察局内部场景_监狱");
}

}  // namespace police
