#include "lostway/LoseWay.h"

#include "citymap/ControlMap.h"
#include "foundation/StaticManager.h"
#include "lostway/GManager.h"
#include "lostway/GloabalManage.h"

namespace police {

static SoundManager& Sounds() { return SoundManager::Instance(); }
static TavikControlMap& Officer() { return *TavikControlMap::Instance(); }

void LoseWayMap::Describe(Type<LoseWayMap>& type) {
    type.Base<ReporterMap>();
    type.Needs("m_getOnCar", &LoseWayMap::m_getOnCar);
    type.Needs("m_getOnCar0", &LoseWayMap::m_getOnCar0);
    type.Needs("m_getOnCar1", &LoseWayMap::m_getOnCar1);
    type.Needs("backSeat", &LoseWayMap::backSeat);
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

void LoseWayMoveToMap::GetOff(Ref<ReporterMap> reporterMap) {
    Sounds().PlaySceneSound("09002塔维打开4轮警车车门");
    TalkMap::GetOff(reporterMap);
}

Routine LoseWayMoveToMap::Talk() {
    DebugBuild::Log("和刺猬说话");
    LostThingData::SetLostThingType();
    co_await Salute("11001", 0);
    co_await Listen();
    co_await Say("11003");
    co_await Listen(0);
    co_await Say("11005", 0);
    GloabalManage::Instance()->ReplaceScene([this] { GetOnCar(); });
}

// --- Into the car ---

Routine LoseWayMoveToMap::GotoPoliceCar() {
    LeagueTotal::SendTotalTimeBegin(RidePage);
    StaticManager::isBeginRecord = true;
    co_await Say("11008");
    LookAt(2);
    co_await GameSeconds(0.5);

    Ref<LoseWayMap> place = reporter->Get<LoseWayMap>();
    Ref<Object> hedgehog = reporter->NPC;
    Sounds().PlaySceneSound("11028小刺猬和塔维上车音效");
    co_await Board(hedgehog, place->m_getOnCar, place->backSeat);
    co_await Board(Officer().Tavik, place->m_getOnCar0, place->m_getOnCar1);
    co_await GameSeconds(1);

    hedgehog->SetParent(Officer().carAnima->object);    // he rides along
    Officer().TakeWheel();
    isGeneratorEnd = true;
    GloabalManage::Instance()->currentState = 1;
    GloabalManage::Instance()->OnBackToCamera();
}

Routine LoseWayMoveToMap::Board(Ref<Object> who, Ref<Object> door, Ref<Object> seat) {
    Ref<NavAgent> feet = who->Get<NavAgent>();
    Ref<Animator> anima = who->Get<Animator>();
    anima->SetTrigger("走路");
    feet->speed = 2;
    feet->Go(door->Position());
    feet->Resume();
    co_await Until([feet] { return feet->Arrived(); });
    feet->SetEnabled(false);
    RotateTo(who, seat->Rotation(), 0.3f);
    co_await GameSeconds(0.3);
    anima->CrossFadeIn("上车3", 0.2f);
    Officer().carAnima->CrossFadeIn("上车", 0.1f);
    Hop(who, seat->Position());
    co_await GameSeconds(0.6);
}

void LoseWayMoveToMap::OnDestroyed() {
    // Once they drive, the page lasts until the map closes.
    if (!isGeneratorEnd && std::exchange(StaticManager::isBeginRecord, false)) LeagueTotal::SendTotalTimeEnd(RidePage);
}

}  // namespace police
