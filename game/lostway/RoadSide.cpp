#include "lostway/RoadSide.h"

#include "citymap/ControlMap.h"
#include "core/BasicEntry.h"
#include "lostway/CanvasManager.h"
#include "motion/Animator.h"
#include "physics/NavAgent.h"
#include "soundtrack/SoundManager.h"
#include "ui/Input.h"

namespace police {

void CarCallBack::OnFrame() {
    if (!BasicEntry::IsDebugBuild() || !input.KeyPressed("h")) return;
    if (Ref<NavAgent> car = object->GetBelow<NavAgent>()) car->Go({-20.87f, -1.58f, 23.59f});
}

void TrafficCallBack::Describe(Type<TrafficCallBack>& type) {
    type.Needs("m_cutSceneEffect", &TrafficCallBack::m_cutSceneEffect);
    type.Needs("m_tipEffect", &TrafficCallBack::m_tipEffect);
    type.Needs("m_cars", &TrafficCallBack::m_cars);
}
void TrafficCallBack::Show(bool isShown) {
    for (const auto& thing : {m_cutSceneEffect, m_tipEffect, m_cars}) thing->SetActive(isShown);
}

void RoadShow::Show(float seconds, std::function<void()> then) {
    m_isBegin = true;
    ControlMap::mapState = MapState::None;
    After(GameSeconds(seconds), [=, this] {
        m_isBegin = false;
        ControlMap::mapState = MapState::Idle;
        if (then) then();
    });
}

void RoadShow::OnLateFrame() {
    if (m_isBegin) ControlMap::mapState = MapState::None;    // even if another component has set Idle
}

// --- The truck ---

static const char* const leaving = "11030水果货车开走";

void FruitFinish::Describe(Type<FruitFinish>& type) {
    type.Needs("m_car", &FruitFinish::m_car);
    type.Needs("m_endPosition", &FruitFinish::m_endPosition);
    type.Field("m_time", &FruitFinish::m_time);
}

void FruitFinish::ShowCar() {
    CanvasManager::Instance()->CloseAll();
    m_car->GetBelow<Animator>()->CrossFadeIn("开车", 0.1f);
    m_car->Get<NavAgent>()->Go(m_endPosition->Position());
    m_car->Destroy(GameSeconds(m_time));
    Sounds().PlaySceneSound(leaving);
    Show(m_time, [] {
        CanvasManager::Instance()->ReplaceButtonCallBack(ButtonCallBack::returnMainScene, 1);
        Sounds().DestorySound(leaving, true);
    });
}

// --- Spilled fruit ---

void CarBlock::Describe(Type<CarBlock>& type) {
    type.Needs("m_rubbishFruit", &CarBlock::m_rubbishFruit);
    type.Needs("m_effect", &CarBlock::m_effect);
    type.Field("m_beginTime", &CarBlock::m_beginTime);
    type.Field("m_time", &CarBlock::m_time);
    type.Method<&CarBlock::ShowCar>("ShowCar");
}

void CarBlock::ShowCar() {
    if (m_isBegin || !m_rubbishFruit) return;    // a button may call this more than once
    m_rubbishFruit->SetActive(true);
    After(RealSeconds(m_beginTime), [this] {
        m_effect->SetActive(true);
        m_rubbishFruit->Destroy();
    });
    Show(m_time);
}

void CarBlocks::ShowCar() {
    m_effect->SetActive(true);
    CarBlock::ShowCar();
}

// --- The house ---

void HideHouse::Describe(Type<HideHouse>& type) {
    type.Needs("m_house", &HideHouse::m_house);
    type.Needs("m_door", &HideHouse::m_door);
    type.Field("alpha", &HideHouse::alpha);
    type.Method<&HideHouse::HideStillHouse>("HideStillHouse");
}

void HideHouse::Paint(Colour colour) {
    for (const auto& part : {m_house, m_door}) part->OwnMaterial().colour = colour;
}

void HideHouse::OnTriggerEnter(Collider& other) {
    if (other.object->tag == "Player") Paint(alpha);
}

void HideHouse::OnTriggerExit(Collider& other) {
    if (other.object->tag == "Player" && !m_isStillHide) Paint({});
}

void HideHouse::HideStillHouse() {
    m_isStillHide = true;
    Paint(alpha);
}

}  // namespace police
