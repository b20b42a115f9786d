#include "citymap/Arrivals.h"

#include "citymap/CameraMap.h"
#include "citymap/ControlMap.h"
#include "citymap/Doors.h"
#include "citymap/Reporters.h"
#include "parts/SceneLoader.h"
#include "parts/Utility.h"
#include "figures/Lively.h"

namespace police {
namespace {

constexpr const char* Steps = "CJ04_08塔维下警车走向妮莎";

TavikControlMap& Officer() { return *TavikControlMap::Instance(); }

// Loads the case's game. `then` is the map's state when the child comes back.
void Play(MapState then, const std::string& game) {
    ControlMap::mapState = then;
    SceneLoader::Instance().LoadScene(game);
}

}  // namespace

Ref<BaseMoveToMap> AddArrival(Object& car, CaseType type) {
    switch (type) {
        case CaseType::Steal: return car.Add<TavikMoveToStealMap>();
        case CaseType::Rob: return car.Add<TavikMoveToRoblMap>();
        case CaseType::Losthings: return car.Add<TavikMoveToLosthingsMap>();
        case CaseType::LostWay: car.Add(*types.Find("LoseWayMoveToMap")); return car.Get<BaseMoveToMap>();    // in game/lostway
        case CaseType::Traffic: return car.Add<TavikMoveToTrifficlMap>();
        case CaseType::LostPet: return car.Add<TavikMoveToPet>();
        case CaseType::Station: return car.Add<LoseStation>();
        case CaseType::None: break;
    }
    return nullptr;
}

void ArrivalMap::OnFirstFrame() { Utility::OnStateEnterAction.Add<&ArrivalMap::OnStateEnter>(this); }

void ArrivalMap::OnStateEnter(Animator&, const StateInfo& info) {
    if (info.IsName("上车3")) Sounds().PlaySceneSound("03001塔维上3轮警车");
    if (!info.IsName("下车3")) return;
    Sounds().PlaySceneSound(Steps, 0.5f);
    CaseType now = ControlMap::Instance()->caseType();
    if (now == CaseType::Steal) Sounds().PlaySceneSound("03002塔维下3轮警车");
    if (now != CaseType::Rob) return;
    Sounds().PlaySceneSound("09002塔维打开4轮警车车门");
    Sounds().PlaySceneSound("09003塔维下车关门");
}

// --- Steps of the talks ---

void TalkMap::GetOff(Ref<ReporterMap> reporterMap) {
    reporter = reporterMap;
    CameraMap::Instance()->MoveTo(reporter->cameraObjs.at(1), cameraFlies, nullptr, cameraWaits);
    Officer().navTavik->speed = 2;
    Start(Meet());
}

Routine TalkMap::Meet() {
    co_await Until([] { return Officer().navTavik->Arrived() && Officer().tavikAnima->IsIn("走路"); });
    Officer().navTavik->Stop();
    reporter->nav->SetEnabled(true);
    MoveTo(Officer().Tavik, reporter->talkPoint->Position(), 0.5f);
    RotateTo(Officer().Tavik, reporter->talkPoint->Rotation(), 0.5f);
    LookAtEachOther(Officer().Tavik, reporter->NPC);
    co_await GameSeconds(0.6);
    Sounds().DestorySound(Steps, true);    // he stands, after two steps or four
    co_await Talk();
}

Routine TalkMap::Salute(std::string voice, float pause, float soundAfter) {
    Officer().tavikAnima->SetTrigger("speak");
    Sounds().PlaySceneSound("01001塔维敬礼", soundAfter);
    co_await GameSeconds(1.6);
    FaceCaller();
    co_await Speak(voice, pause);
}

Routine TalkMap::Ask(std::string voice, float pause) {
    Officer().tavikAnima->SetTrigger("ask");
    co_await Speak(voice, pause);
}

Routine TalkMap::Comfort(std::string voice, float pause) {
    Officer().tavikAnima->SetTrigger("comfort");
    co_await Speak(voice, pause);
}

Routine TalkMap::Say(std::string voice, float pause) {
    Officer().tavikAnima->SetTrigger("speak");
    co_await Speak(voice, pause);
}

Routine TalkMap::Invite(std::string voice) {
    After(GameSeconds(Sounds().GetClipLength(voice) - 0.6f), [] {
        LookAtChild(Officer().Tavik);
        Officer().tavikAnima->CrossFadeIn("招手", 0.2f);
        Face(Officer().Tavik, Camera::Main()->object->Position(), 0.35f);
    });
    co_await Say(voice);
}

Routine TalkMap::Speak(std::string voice, float pause) {
    co_await GameSeconds(Sounds().PlayVoice(voice)->Length());
    Officer().tavikAnima->SetTrigger("idle");
    co_await GameSeconds(pause);
}

Routine TalkMap::Listen(float pause) {
    Officer().tavikAnima->SetTrigger("listen");
    co_await GameSeconds(reporter->Talk() + pause);
}

void TalkMap::FaceCaller() {
    const Vec3 caller = reporter->NPC->Position(), child = reporter->cameraObjs.at(1)->object->Position();
    Face(Officer().Tavik, Lerp(caller, child, 0.3f), 1);
}

void TalkMap::LookFrom(size_t view, std::function<void()> then) {
    CameraMap::Instance()->MoveTo(reporter->cameraObjs.at(view), 1, std::move(then));
}

// Also over the shoulder: figures that watch the finger turn their heads farthest.
static void LookBackAtChild(Ref<Object> leaving) {
    LookAtChild(leaving);
    leaving->GetBelow<Lively>()->watchesFinger = true;
}

void TalkMap::WalkOff(float speed) {
    LookBackAtChild(Officer().Tavik);
    Sounds().PlaySceneSound(Steps);
    Officer().tavikAnima->SetTrigger("走路");
    Officer().navTavik->speed = speed;
    Officer().navTavik->Go(reporter->doorPoint->Position());
    Officer().navTavik->Resume();
}

void TalkMap::WalkOffTogether() {
    Officer().navTavik->turning = 130;    // degrees a second: slow, so that the reporter goes first
    WalkOff(0.5f);
    LookBackAtChild(reporter->NPC);
    reporter->nav->Go(reporter->doorPoint->Position());
    reporter->anima->SetTrigger("走路");
    reporter->Move2Point();
}

// --- The talks ---

Routine TavikMoveToStealMap::Talk() {
    DebugBuild::Log("塔维和妮莎说话");
    co_await Salute("03001", 0.5f, 0.2f);
    co_await Listen(0);
    co_await Invite("03003");
    WalkOffTogether();
    co_await GameSeconds(0.5);
    Play(MapState::StealComplete, "chibinggan");
}

Routine TavikMoveToLosthingsMap::Talk() {
    DebugBuild::Log("塔维和河马说话");
    LostThingData::SetLostThingType();
    co_await Salute("03001");
    co_await Listen();
    co_await Ask("13002");
    co_await Listen();
    co_await Invite("13004");
    Find<OpenHeMaDoor>()->OpenDoor();
    WalkOffTogether();
    co_await GameSeconds(1.5);
    Play(MapState::LostThingsComplete, "小木屋");
}

Routine TavikMoveToPet::Talk() {
    DebugBuild::Log("塔维和河马说话");
    LostThingData::SetLostThingType();
    co_await Salute("03001");
    co_await Listen();
    co_await Ask("08010");

    // She shows him the surveillance camera.
    Ref<RotaMinitorMap> watcher = Find<RotaMinitorMap>();
    const Quat heading = reporter->NPC->Rotation();
    LookFrom(2, [watcher] {
        watcher->RotaMonitor();
        Officer().tavikAnima->CrossFade("抬头看", 0.1f);
    });
    const Vec3 towards = Lerp(watcher->object->Position(), reporter->cameraObjs.at(2)->object->Position(), 0.85f);
    Face(reporter->NPC, towards, 1);
    Face(Officer().Tavik, towards, 1);
    co_await Listen();
    watcher->RestRota();
    LookFrom(1);
    RotateTo(reporter->NPC, heading, 1);
    FaceCaller();

    co_await Invite("08012");
    Find<OpenDoor>()->OpenTheDoor();
    WalkOffTogether();
    co_await GameSeconds(1.5);
    Play(MapState::LosePetComplete, "查看监控场景");
}

Routine TavikMoveToTrifficlMap::Talk() {
    DebugBuild::Log("塔维和松鼠说话");
    co_await Salute("03001");
    LookFrom(2);
    After(GameSeconds(0.7), [this] {         // he looks where she points: at the cars
        const Vec3 car = reporter->object->Child("堵着的")->Position(), eye = reporter->cameraObjs.at(1)->object->Position();
        Face(Officer().Tavik, Lerp(car, eye, 0.55f), 0.4f);
    });
    After(GameSeconds(1.9), [this] { FaceCaller(); });
    co_await Listen();
    LookFrom(1);
    co_await Invite("12002");
    WalkOff(2);
    co_await GameSeconds(1.5);
    Play(MapState::TrafficComplete, TrafficMemory::Scenes[int(TrafficMemory::levelType())]);
}

Routine LoseStation::Talk() {
    DebugBuild::Log("塔维和河马说话");
    LostThingData::SetLostThingType();
    co_await Salute("04007", 0);
    co_await Listen(-1);

    // What was stolen springs out of the monkey.
    Ref<SpawnLoseThings> stolen = reporter->object->GetBelow<SpawnLoseThings>();
    const Vec3 heart = reporter->NPC->Position() + Vec3(0, 0.25f, 0);
    stolen->Show(heart);
    co_await GameSeconds(2.25);
    stolen->Hide(heart);
    co_await GameSeconds(0.4);

    co_await Invite("04009");
    WalkOffTogether();
    co_await GameSeconds(1.5);
    SceneLoader::Instance().LoadScene("地铁安监场景");
}

// --- The chase ---

void TavikMoveToRoblMap::GetOff(Ref<ReporterMap> reporter) {
    CameraMap::Instance()->MoveTo(reporter->cameraObjs.at(2), 1, nullptr, 1);
    Sounds().PlayVoice("07001");
    Start(Chase(reporter->NPC));
    After(GameSeconds(3.5), [] { SceneLoader::Instance().LoadScene("抢劫案"); });
}

Routine TavikMoveToRoblMap::Chase(Ref<Object> robber) {
    DebugBuild::Log("进入抢劫案");
    constexpr float Reach = 2.8f;            // metres that the officer stays behind, so that both are seen
    Ref<NavAgent> officer = Officer().navTavik;
    LookAt(officer->object, robber);
    Officer().tavikAnima->CrossFadeIn("喊住", 0.15f);
    Face(officer->object, Lerp(robber->Position(), Camera::Main()->object->Position(), 0.5f), 0.3f);
    while (true) {
        const float behind = glm::distance(officer->object->Position(), robber->Position()) - Reach;
        officer->speed = Officer().tavikAnima->IsIn("跑步") ? 2.5f * std::clamp(behind, 0.0f, 1.0f) : 0;
        officer->Go(robber->Position());
        co_await NextFrame();
    }
}

}  // namespace police
