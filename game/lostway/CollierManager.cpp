#include "lostway/CollierManager.h"

#include "citymap/CameraMap.h"
#include "citymap/ControlMap.h"
#include "citymap/MapProps.h"
#include "citymap/NpcControlMap.h"
#include "citymap/PlayerMoveMap.h"
#include "citymap/ReporterMap.h"
#include "citymap/RoadTipsMap.h"
#include "citymap/ShowTipsByAStarMap.h"
#include "citymap/TavikControlMap.h"
#include "lostway/CanvasManager.h"
#include "lostway/CarManager.h"
#include "lostway/FruitManager.h"
#include "lostway/GManager.h"
#include "lostway/GloabalManage.h"
#include "lostway/RoadAnimals.h"
#include "lostway/RoadSide.h"
#include "lostway/ShowWhichLight.h"
#include "lostway/TalkScenes.h"
#include "lostway/TrafficManager.h"
#include "memory/LeagueTotal.h"
#include "parts/Effects.h"
#include "soundtrack/SoundManager.h"

namespace police {

std::string NameOf(ColliderType type) { return InfoOf<ColliderType>().NameOf(int(type)); }

void CameraNode::Describe(Type<CameraNode>& type) {
    type.Field("m_collidertype", &CameraNode::m_collidertype);
    type.Needs("m_camera", &CameraNode::m_camera);
}

// --- The triggers ---

void CollidersTrigger::Describe(Type<CollidersTrigger>& type) { type.Needs("m_collidertype", &CollidersTrigger::m_collidertype); }

void CollidersTrigger::OnTriggerEnter(Collider& other) {
    if (!IsOfficersCar(other) || !m_colliderCallBack) return;
    Sounds().ClearSound();
    std::exchange(m_colliderCallBack, nullptr)(m_collidertype);
}

void CollidersTrigger::ReturnInitialState() {
    OnInitialized([](ColliderType type) { CollierManager::Instance()->SwitchManager(type); });
    if (Ref<ICallBack> road = Get<ICallBack>()) road->OnBeginCallBack();
}

void CollidersTrigger::ClearRoad() {
    if (Ref<ICallBack> road = Get<ICallBack>()) road->EngineCallBack();
}

void CollierManager::OnInitialCallBack() {
    Ref<Object> places = resources.Need<Template>("LostWay/colliders")->Make();
    for (int type = 0; type <= int(ColliderType::交通灯); type++) {
        m_collider.push_back(places->Child(type)->Get<CollidersTrigger>());
        m_collider.back()->OnInitialized([this](ColliderType begun) { SwitchManager(begun); });
    }
    for (ColliderType elsewhere : {ColliderType::车厢1, ColliderType::车舒缓1})
        m_collider[size_t(elsewhere) + size_t(1 - ReporterMannageMap::Instance()->NextPlace())]->object->SetActive(false);
}

// --- The events ---

void CollierManager::Describe(Type<CollierManager>& type) {
    type.Field("m_subScene", &CollierManager::m_subScene);
    type.Field("m_scanCamera", &CollierManager::m_scanCamera);
    type.Field("m_chooseCamera", &CollierManager::m_chooseCamera);
    type.Field("m_colliderType", &CollierManager::m_colliderType);
    type.Method<&CollierManager::CutCurrentState>("CutCurrentState");
}

// The differences between truck and jam.
struct CollierManager::RoadEvent {
    float flight;                              // seconds for the camera's flight to the character who asks for help
    const char* plea;                          // voice of the character who asks for help
    const char* game;
    const char* task;                          // voice that explains the game
};

const CollierManager::RoadEvent& CollierManager::Now() const {
    static const RoadEvent truck{1.1f, "11019", "LostWay/水果车管理", "11012"};
    static const RoadEvent jam{3, "11024", "LostWay/交通堵塞", "11014"};
    return IsTruck() ? truck : jam;
}

void CollierManager::SwitchManager(ColliderType m_type) {
    DebugBuild::Log(NameOf(m_type) + "========>>>>");
    m_colliderType = m_type;
    isCarEventOver = isFruitEventOver = false;
    PlayerMoveMap::Instance->OnMoveEnd();
    ShowTipsByAStarMap::Instance()->Clear();
    if (m_type == ColliderType::交通灯) BringPanel();
    else Start(Meet());
}

Routine CollierManager::Meet() {
    ControlMap::Instance()->isStopAllSayHiVoice = true;
    GManager::Instance()->OnInitialized(true);
    if (IsTruck()) CanvasManager::Instance()->SetActivate(false);
    else CanvasManager::Instance()->m_callBack2->Hide();
    const RoadEvent& event = Now();
    m_talkCamera = m_scanCamera->GetScanCameraend(m_colliderType);
    Ref<Object> asking;
    for (const ShowMessage& message : Find<NpcAnimalManage>()->m_showMessage)
        if (message.m_type.m_type == m_colliderType) asking = message.m_animal;
    ListenTo(asking, m_talkCamera->object->Position());
    const Ref<Camera> first = m_scanCamera->GetScanCamera(m_colliderType);
    if (IsTruck()) CameraMap::Instance()->MoveTo(first, m_talkCamera, event.flight);
    else CameraMap::Instance()->MoveToPlay(first, m_talkCamera, event.flight, 0, nullptr, nullptr);
    co_await GameSeconds(event.flight);
    asking->Get<Animator>()->CrossFade("说话", 0.2f);
    float length = Sounds().PlayVoice(event.plea)->Length();
    co_await GameSeconds((length > 0 ? length : 5) - 0.5f);
    CanvasManager::Instance()->ReplaceButtonCallBack(ButtonCallBack::returnCurrentScene, 1);
    co_await GameSeconds(0.5);
    BringGame();
}

// Creates a game. It stays hidden until the screen is black.
Ref<Object> CollierManager::MakeHidden(const char* game, Object* parent) {
    Ref<Object> made = resources.Need<Template>(game)->Make(parent);
    made->SetActive(false);
    return made;
}

void CollierManager::BringGame() {
    Ref<Camera> view;
    auto thanks = [this] { Thank(); };
    if (IsTruck()) {
        o = MakeHidden(Now().game, Trigger().object);
        o->SetLocalEuler({0, 90, 0});
        Ref<FruitManager> fruit = o->Get<FruitManager>();
        fruit->m_callBack = thanks;
        view = fruit->m_fruitCamera;
    } else {
        o = MakeHidden(Now().game);
        Ref<CarManager> cars = o->Get<CarManager>();
        cars->m_callBack = thanks;
        cars->OnInitialScene();
        view = cars->m_otherCamera;
    }
    GloabalManage::Instance()->m_cutScene->OnFadeInOut([=, this] {
        Trigger().ClearRoad();
        CameraMap::Instance()->MoveTo(view, 0);
        o->SetActive(true);
        GManager::Instance()->Disapear();
        if (IsTruck()) o->Get<FruitManager>()->OnPreInitial();
    }, [this] { Sounds().PlayVoice(Now().task); });
}

void CollierManager::BringPanel() {
    Trigger().ClearRoad();
    ControlMap::mapState = MapState::None;
    o = MakeHidden("LostWay/摇盘");
    o->GetBelow<TrafficManager>(true)->m_action = m_callBack;
    delays.After(o.Get(), RealSeconds(1.2), [panel = o] { panel->SetActive(true); });
    GloabalManage::Instance()->m_cutScene->OnFadeInOut([] {
        CanvasManager::Instance()->ReplaceButtonCallBack(ButtonCallBack::returnCurrentScene, 1);
        const ShowWhichLight& lights = *ShowWhichLight::Instance();
        CameraMap::Instance()->MoveTo(lights.SwitchCamara(), 0);
        lights.SwitchCamara()->object->SetActive(true);
        Ref<Object> car = GManager::Instance()->m_tavik;
        car->SetPosition(lights.ReturnWhichMidVector3());
        car->SetRotation(lights.ReturnWhichMidRotate());
    }, [] { Sounds().PlayVoice("11009"); });
}

// --- How events end ---

constexpr const char* Confetti = "彩带特效";

void CollierManager::Celebrate(Component& game, std::function<void()> handOver) {
    constexpr const char* Fanfare = "11006拼图成功结算音效";
    constexpr float Pause = 0.6f;    // from the start of the fanfare to the praise
    SoundManager& sounds = Sounds();
    EffectPlay::Instance()->Play(Confetti);
    sounds.PlaySceneSound(Fanfare);
    const float praise = sounds.PlayVoice("11013", Pause)->Length();
    delays.After(&game, GameSeconds(Pause + praise + 0.5), [this, handOver = std::move(handOver)] {
        EffectPlay::Instance()->Stop(Confetti);
        Sounds().DestorySound(Fanfare, true);
        if (!isEverythingOver) handOver();
    });
}

void CollierManager::Thank() {
    o->Destroy();
    if (IsTruck()) Trigger().Get<FruitFinish>()->m_car->SetActive(true);
    m_subScene->Loading(m_colliderType, [this] { Finish(); });
}

void CollierManager::Finish() {
    // The game has already sent this event. It counts twice, except for the first jam.
    if (m_colliderType != ColliderType::车舒缓1) LeagueTotal::SendEventByNoLabel(IsTruck() ? "zqmpl025" : "zqmpl023");
    ControlMap::Instance()->isStopAllSayHiVoice = false;
    GManager::Instance()->OnInitialized(false);
    m_hasFinshLevel++;
    if (!IsTruck()) {
        isBlockCar = true;
        return CanvasManager::Instance()->ReplaceButtonCallBack(ButtonCallBack::returnMainScene, 1);
    }
    isFruitEnd = true;
    Trigger().Get<FruitFinish>()->ShowCar();
    Ref<NpcControlMap> strollers = Find<NpcControlMap>();    // the hippo has time for a walk now
    strollers->LoadObj("大地图/闲逛NPC/河马");
    Appear(*strollers->listObjs.back());
}

// A game of truck or jam vanishes while the screen is black, the traffic light's panel at once.
void CollierManager::CutCurrentState() {
    EffectPlay::Instance()->Stop(Confetti);
    if (m_subScene->ReturnObject()) return m_subScene->End();
    if (!o || isEverythingOver) return;
    isEverythingOver = true;
    CanvasManager::Instance()->ReplaceButtonCallBack(ButtonCallBack::returnMainScene, 1);
    if (m_colliderType == ColliderType::交通灯) Undo();
    else GloabalManage::Instance()->m_cutScene->OnFadeInOut([this] { Undo(); });
}

void CollierManager::Undo() {
    o->Destroy();
    GManager::Instance()->OnInitialized(false);
    if (!isCarEventOver && !isFruitEventOver) Trigger().ReturnInitialState();
    isEverythingOver = ControlMap::Instance()->isStopAllSayHiVoice = false;
}

}  // namespace police
