#include "lostway/LoseWay.h"

#include "citymap/CameraMap.h"
#include "citymap/ControlMap.h"
#include "citymap/RoadBlockMap.h"
#include "figures/Lively.h"
#include "lostway/GManager.h"
#include "lostway/GloabalManage.h"
#include "memory/CaseState.h"
#include "memory/LeagueTotal.h"
#include "memory/StaticManager.h"

namespace police {

static TavikControlMap& Officer() { return *TavikControlMap::Instance(); }

void LoseWayMap::Describe(Type<LoseWayMap>& type) {
    type.Base<ReporterMap>();
    type.Needs("m_getOnCar", &LoseWayMap::m_getOnCar);
    type.Needs("m_getOnCar0", &LoseWayMap::m_getOnCar0);
    type.Needs("m_getOnCar1", &LoseWayMap::m_getOnCar1);
    type.Needs("backSeat", &LoseWayMap::backSeat);
    type.Needs("helper", &LoseWayMap::helper);
    type.Needs("kerb", &LoseWayMap::kerb);
}

void LoseWayMap::OnCarArrived() {
    anima->SetBool("招手", false);
    anima->CrossFade("难过", 0.2f);
    Sounds().PlaySceneSound("11001小刺猬难过擦眼角", 1);
    GManager::Instance()->OnInitialized(true, true, nullptr);
    ControlMap::mapState = MapState::None;
    LeagueTotal::SendEvent("zqmpl007", LeagueTotal::CaseMessage(DataManage::Instance().NowCaseType));
}

void LoseWayMap::BeginTalk(int line) {
    sound = Sounds().PlayVoice(line == 0 ? "01008" : "11004");
    if (line > 0) After(GameSeconds(0.3), [this] { object->GetBelow<ThinkOfLostMap>()->ShowLoseWay(); });
}

void LoseWayMoveToMap::OnFirstFrame() {
    TalkMap::OnFirstFrame();
    const Ref<Object> car = Officer().carAnima->object;
    car->Child("车/wing")->SetActive(false);
    car->Child("车/back seat")->SetActive(true);
}

void LoseWayMoveToMap::GetOff(Ref<ReporterMap> reporterMap) {
    Sounds().PlaySceneSound("09002塔维打开4轮警车车门");
    BGMPlayer::Ins()->Play(BGM::Val("BGM14 迷路案 背景音乐"), 1);
    TalkMap::GetOff(reporterMap);
}

Routine LoseWayMoveToMap::Talk() {
    DebugBuild::Log("和刺猬说话");
    LostThingData::SetLostThingType();
    co_await Salute("11001", 0.15f);
    co_await Listen();
    co_await Comfort("11003");
    co_await Listen(0.15f);
    co_await Say("11005", 0);
    GloabalManage::Instance()->ReplaceScene([this] { GetOnCar(); });
}

// --- Into the car ---

static void Stand(Ref<Object> who, Ref<Object> place) {
    who->Get<NavAgent>()->SetEnabled(false);
    who->SetPosition(place->Position());
    who->SetRotation(place->Rotation());
}

Routine LoseWayMoveToMap::GotoPoliceCar() {
    LeagueTotal::SendTotalTimeBegin(RidePage);
    StaticManager::isBeginRecord = true;
    // While the screen is black, the roads are opened, and the car is parked at the kerb, with both beside it.
    Find<RoadBlockMap>()->Open();
    Ref<LoseWayMap> place = reporter->Get<LoseWayMap>();
    Ref<Object> hedgehog = reporter->NPC, officer = Officer().Tavik;
    Ref<Object> car = Officer().carAnima->object;
    const Vec3 stop = car->Position(), kerb = place->kerb->Position();
    car->SetPosition(kerb);
    Stand(hedgehog, place->m_getOnCar);
    hedgehog->SetPosition(place->m_getOnCar->ToWorld({-0.4f, 0, -0.4f}));    // a step away from it
    Stand(officer, place->helper);
    Face(hedgehog, Lerp(officer->Position(), reporter->cameraObjs.at(2)->object->Position(), 0.4f), 0.1f);
    CameraMap::Instance()->MoveTo(reporter->cameraObjs.at(2), 0);
    reporter->anima->Play("盼着");
    Officer().tavikAnima->Play("伸手");
    co_await GameSeconds(Sounds().PlayVoice("11008")->Length() - 1);

    LookAtChild(hedgehog);    // from behind, he is all spines
    co_await Walk(hedgehog, place->m_getOnCar->Position(), 1.3f);
    RotateTo(hedgehog, place->m_getOnCar->Rotation(), 0.3f);
    reporter->anima->CrossFade("准备", 0.15f);
    co_await GameSeconds(0.4);
    Sounds().PlaySceneSound("11028小刺猬和塔维上车音效");
    After(GameSeconds(0.3), [] { Officer().tavikAnima->CrossFade("微笑", 0.2f); });
    co_await Board(hedgehog, place->backSeat);
    const Vec3 eye = reporter->cameraObjs.at(3)->object->Position();
    Face(hedgehog, eye, 0.4f);
    co_await GameSeconds(0.4);

    CameraMap::Instance()->MoveTo(reporter->cameraObjs.at(3), 1.2f);
    co_await Walk(officer, place->m_getOnCar0->Position(), 2);
    RotateTo(officer, place->m_getOnCar1->Rotation(), 0.3f);
    After(GameSeconds(0.6), [this] { reporter->anima->CrossFade("欢呼", 0.2f); });    // both cheer
    co_await Board(officer, place->m_getOnCar1);
    co_await GameSeconds(0.5);
    LookAtChild(officer);
    for (const auto& aboard : {officer, hedgehog}) Face(aboard, Lerp(car->ToWorld({0, 0, 4}), eye, 0.35f), 0.5f);
    co_await GameSeconds(0.5);
    for (const auto& aboard : {officer, hedgehog}) RotateTo(aboard, car->Rotation(), 0.5f);

    hedgehog->SetParent(car.Get());    // he rides along
    Officer().TakeWheel();
    for (const auto& moved : {car, officer}) MoveTo(moved, moved->Position() + stop - kerb, 1);    // a barrier will be at the kerb
    isGeneratorEnd = true;
    GloabalManage::Instance()->currentState = 1;
    GloabalManage::Instance()->OnBackToCamera();
}

Routine LoseWayMoveToMap::Walk(Ref<Object> who, Vec3 to, float speed) {
    Ref<NavAgent> feet = who->Get<NavAgent>();
    who->Get<Animator>()->SetTrigger("走路");
    feet->SetEnabled(true);
    feet->speed = speed;
    feet->Go(to);
    feet->Resume();
    co_await Until([feet] { return feet->Arrived(); });
    feet->SetEnabled(false);
}

Routine LoseWayMoveToMap::Board(Ref<Object> who, Ref<Object> seat) {
    who->Get<Animator>()->CrossFadeIn("上车3", 0.15f);
    co_await GameSeconds(0.3);
    Officer().carAnima->CrossFadeIn("上车", 0.1f);
    Hop(who, seat->Position());
    co_await GameSeconds(0.6);
}

void LoseWayMoveToMap::OnDestroyed() {
    // Once they drive, LoseWayGetOff ends the timer.
    if (!isGeneratorEnd && std::exchange(StaticManager::isBeginRecord, false)) LeagueTotal::SendTotalTimeEnd(RidePage);
}

}  // namespace police
