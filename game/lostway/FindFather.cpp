#include "lostway/FindFather.h"

#include "citymap/AStarMap.h"
#include "citymap/CameraMap.h"
#include "citymap/ControlMap.h"
#include "citymap/Reporters.h"
#include "citymap/RoadBlockMap.h"
#include "citymap/RoadTipsMap.h"
#include "citymap/ShowTipsByAStarMap.h"
#include "core/BasicEntry.h"
#include "figures/Lively.h"
#include "lostway/GManager.h"
#include "lostway/LoseWay.h"
#include "lostway/RoadSide.h"
#include "memory/CaseMemory.h"
#include "memory/CaseState.h"
#include "memory/LeagueTotal.h"
#include "memory/StaticManager.h"
#include "station/ControlWarn.h"
#include "ui/Input.h"

namespace police {

static TavikControlMap& Officer() { return *TavikControlMap::Instance(); }

// Plays the animation `manner`, or its mirrored version if `whom` is on the left of `who`.
static void ActTowards(Ref<Object> who, Ref<Object> whom, const std::string& manner) {
    who->Get<Animator>()->CrossFade((who->ToLocal(whom->Position()).x > 0 ? "" : "左边") + manner, 0.2f);
}

constexpr const char* Waving = "11023刺猬爸爸招手";

void SpawnManager::OnSpawnObject() {
    ControlMap::mapState = MapState::Idle;
    ShowTipsByAStarMap::Instance()->Clear();    // the old trail leads to the child
    RoadTipsMap::Instance()->Return();
    Destroy(*Officer().baseMoveToMap);
    Officer().baseMoveToMap = Officer().object->Add<LoseWayGetOff>();
    ReporterMannageMap::Instance()->SpawnMapThings(0);
    const std::string way = std::to_string(ReporterMannageMap::randomId);

    // Other roads are open now, and others closed.
    Ref<RoadBlockMap> roads = Find<RoadBlockMap>();
    if (Ref<AStarBlockMap> barriers = roads->object->GetBelow<AStarBlockMap>()) barriers->object->Destroy();
    roads->LoadObj("LostWay/LostWay" + way);
    roads->LoadObj("大地图/路障/各案件遮挡/LostWayBlock" + way);
}

// --- The father ---

void LoseWayFindParent::Describe(Type<LoseWayFindParent>& type) {
    type.Base<ReporterMap>();
    type.Needs("m_getOnCar", &LoseWayFindParent::m_getOnCar);
    type.Needs("m_getOnCar0", &LoseWayFindParent::m_getOnCar0);
}

void LoseWayFindParent::BeginTalk(int line) {
    static const char* const lost[] = {"08002_2", "08002_3", "08002_1", ""};    // by LostThingType
    Ref<ThinkOfLostMap> thought = object->GetBelow<ThinkOfLostMap>();
    if (thought && line == 0) thought->ShowClues();
    sound = Sounds().PlayVoice(line == 0 ? lost[int(LostThingData::lostThingType)] : "08011");
}

void LoseWayFindParent::EndTalk(int) {
    DebugBuild::Log("河马说话");
    if (Ref<ThinkOfLostMap> thought = object->GetBelow<ThinkOfLostMap>()) thought->Hide();
}

void LoseWayFindParent::OnCarArrived() {
    ControlMap::Instance()->isStopAllSayHiVoice = true;
    ControlMap::mapState = MapState::None;
    ControlMap::Instance()->HideScreen();    // the case is solved: no button may lead away
    if (Ref<HideHouse> house = Find<HideHouse>()) house->HideStillHouse();    // the house would hide how they meet
    if (!std::exchange(isHasPlay, true)) Start(Call());
}

Routine LoseWayFindParent::Call() {
    // When the little one hears his father, he climbs to the edge of the car, where the officer doesn't hide him, and looks for
    // him. The father turns round before he speaks.
    constexpr float Calling = 5.9f;                // seconds from the father's first line to his second
    constexpr float Unseen = 0.8f, Turn = 0.5f;    // seconds until the father notices them, and until he speaks
    co_await GameSeconds(0.1);
    Start(Search(), "Search");
    co_await GameSeconds(1.2);
    const Ref<Object> child = Rider(), car = Officer().carAnima->object;
    const float side = car->ToLocal(NPC->Position()).x > 0 ? 1 : -1;
    Sounds().PlayVoice("11031");
    LookAt(Officer().Tavik, NPC);
    Officer().tavikAnima->CrossFade("担心", 0.3f);
    child->Get<Animator>()->CrossFade("听见爸爸", 0.2f);
    Hop(child, car->ToWorld({0.78f * side, 0.65f, -1.1f}));
    for (const auto& aboard : {Officer().Tavik, child})
        Face(aboard, Lerp(NPC->Position(), cameraObjs.at(0)->object->Position(), 0.5f), 0.6f);
    co_await GameSeconds(Calling - Unseen - Turn);
    Officer().tavikAnima->CrossFade("欣慰", 0.3f);
    co_await GameSeconds(Unseen);
    StopRoutines("Search");
    nav->Stop();
    LookAt(NPC, child);
    Face(NPC, Lerp(child->Position(), cameraObjs.at(2)->object->Position(), 0.6f), 0.4f);
    anima->CrossFade("看见", 0.1f);
    co_await GameSeconds(Turn);

    LeagueTotal::SendEventByNoLabel("zqmpl028");
    anima->CrossFade("招手循环", 0.1f);
    Sounds().PlayVoice("11015");
    Sounds().PlaySceneSound(Waving, 0, true);
    CameraMap::Instance()->MoveTo(cameraObjs.at(2), 1, [] { Officer().tavikAnima->CrossFade("下车3", 0.2f); });
}

Routine LoseWayFindParent::Search() {
    // He steps back and forth, and looks past us, away from the car.
    const Vec3 eye = cameraObjs.at(0)->object->Position(), near = NPC->Position(), far = Lerp(near, eye, 0.1f);
    nav->turning = 0;
    nav->SetEnabled(true);
    nav->speed = 1;
    Face(NPC, eye + 0.35f * (near - endPoint->Position()), 0.3f);
    for (bool isFar = true;; isFar = !isFar) {
        anima->CrossFade("徘徊", 0.2f);
        nav->Go(isFar ? far : near);
        co_await Until([this] { return nav->Arrived(); });
        anima->CrossFade("寻找", 0.2f);    // he stands, looks about and calls
        co_await GameSeconds(2.3);
    }
}

// --- They meet ---

void LoseWayGetOff::OnFirstFrame() {
    TalkMap::OnFirstFrame();
    Find<AStarBlockMap>()->Close();          // in time for the first trail
    ShowTipsByAStarMap::Instance()->ShowTips(false);
}

void LoseWayGetOff::OnFrame() {
    if (!BasicEntry::IsDebugBuild() || !reporter) return;
    if (input.KeyPressed("h")) GetOnCar();
    if (!input.KeyPressed("j") || !child || isTogether) return;
    MoveTo(Officer().Tavik, reporter->talkPoint->Position(), 1.5f);
    RotateTo(Officer().Tavik, reporter->talkPoint->Rotation(), 1.5f);
}

void LoseWayGetOff::GetOff(Ref<ReporterMap> father) {
    TalkMap::GetOff(father);
    Officer().navTavik->speed = 1.26f;
    Sounds().PlaySceneSound("09002塔维打开4轮警车车门");
    Start(BeginRun());
}

// They step closer: only there do their hands meet.
static void TakeHand(Ref<Object> who, Ref<Object> whom, Ref<Object> place) {
    who->Get<NavAgent>()->SetEnabled(false);
    MoveTo(who, place->Position() + 0.1f * Normalized(whom->Position() - who->Position()), 0.4f);
    RotateTo(who, place->Rotation(), 0.4f);
    ActTowards(who, whom, "牵着");
}

Routine LoseWayGetOff::BeginRun() {
    Ref<LoseWayFindParent> place = reporter->Get<LoseWayFindParent>();
    child = Rider();
    Ref<Animator> childAnima = child->Get<Animator>();
    childAnima->CrossFade("下车", 0.1f);
    Hop(child, Officer().carAnima->object->ToWorld({2 * child->LocalPosition().x, 0, 0.25f}));    // beside the car
    co_await GameSeconds(0.6);
    child->SetParent(reporter->object);
    Sounds().DestorySound(Waving, true);
    Sounds().PlaySceneSound("11024小刺猬开心跑向爸爸");
    Sounds().PlaySceneSound("11025刺猬爸爸激动跑向儿子");
    Ref<NavAgent> childNav = child->Get<NavAgent>();
    childNav->SetEnabled(true);
    childNav->speed = 2.2f;
    childNav->Go(place->m_getOnCar->Position());
    childAnima->CrossFade("跑步", 0.2f);
    reporter->nav->speed = 1.15f;
    reporter->nav->Go(place->m_getOnCar0->Position());
    reporter->nav->Resume();
    reporter->anima->CrossFade("跑步", 0.2f);
    co_await Until([this] { return reporter->nav->Arrived(); });

    // All the while both are half turned to the child, who wants to see how glad they are.
    const Vec3 eye = reporter->cameraObjs.at(1)->object->Position();
    Face(reporter->NPC, Lerp(place->m_getOnCar->Position(), eye, 0.15f), 0.25f);
    reporter->anima->CrossFade("张开手臂", 0.2f);
    co_await Until([childNav] { return childNav->Arrived(); });
    Face(child, Lerp(place->m_getOnCar0->Position(), eye, 0.4f), 0.25f);
    Face(reporter->NPC, Lerp(place->m_getOnCar->Position(), eye, 0.4f), 0.25f);
    co_await TalkWithCiWei();
}

Routine LoseWayGetOff::TalkWithCiWei() {
    co_await GameSeconds(0.25);
    Sounds().PlayVoice("11016");
    ActTowards(child, reporter->NPC, "拥抱");
    ActTowards(reporter->NPC, child, "跪着拥抱");
    co_await GameSeconds(0.8);
    Sounds().PlaySceneSound("11026小刺猬与爸爸相拥-刺猬");
    isTogether = true;
}

Routine LoseWayGetOff::Talk() {
    object->Add<InitWarn>()->InitObj();
    LostThingData::SetLostThingType();
    Ref<Animator> officer = Officer().tavikAnima;
    officer->CrossFade("待机", 0.2f);
    co_await Until([this] { return isTogether; });
    officer->CrossFade("欣慰", 0.2f);
    Sounds().PlaySceneSound("11027塔维大笑", 1.7f);    // after the little one's words
    co_await GameSeconds(2.5);

    Ref<Animator> childAnima = child->Get<Animator>();
    childAnima->CrossFade("开心", 0.2f);
    reporter->anima->CrossFade("开心", 0.2f);
    co_await GameSeconds(0.4);
    for (const auto& thankful : {child, reporter->NPC})
        Face(thankful, Lerp(Officer().Tavik->Position(), Camera::Main()->object->Position(), 0.6f), 0.6f);
    officer->CrossFade("待机", 0.2f);
    childAnima->CrossFade("开心说话", 0.2f);
    reporter->anima->CrossFade("脱帽", 0.2f);
    const float thanks = Sounds().PlayVoice("11029")->Length();
    co_await GameSeconds(thanks * 0.6f);
    reporter->anima->CrossFade("开心", 0.2f);
    co_await GameSeconds(thanks * 0.4f);

    Ref<LoseWayFindParent> place = reporter->Get<LoseWayFindParent>();
    childAnima->CrossFade("开心", 0.2f);
    After(GameSeconds(Sounds().GetClipLength("11030") - 1.9f), [this, place] {    // their hands meet at the words "Hold on"
        TakeHand(child, reporter->NPC, place->m_getOnCar);
        TakeHand(reporter->NPC, child, place->m_getOnCar0);
    });
    co_await Say("11030");

    officer->Play("敬礼");
    Face(Officer().Tavik, Camera::Main()->object->Position(), 0.6f);
    co_await GameSeconds(1.2);
    ControlWarn::Show(MedalType::Bronze);
    officer->speed = 0;
}

void LoseWayGetOff::OnDestroyed() {
    if (std::exchange(StaticManager::isBeginRecord, false)) LeagueTotal::SendTotalTimeEnd(RidePage);
}

}  // namespace police
