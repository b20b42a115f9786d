#include "lostway/RoadSide.h"

#include "citymap/ControlMap.h"
#include "foundation/SoundManager.h"
#include "lostway/CanvasManager.h"
#include "motion/Animator.h"
#include "physics/NavAgent.h"

namespace police {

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
    SoundManager::Instance().PlaySceneSound(leaving);
    m_isBegin = true;
    ControlMap::mapState = MapState::None;
    After(GameSeconds(m_time), [this] {
        m_isBegin = false;
        ControlMap::mapState = MapState::Idle;
        CanvasManager::Instance()->ReplaceButtonCallBack(ButtonCallBack::returnMainScene, 1);
        SoundManager::Instance().DestorySound(leaving, true);
    });
}

void FruitFinish::OnLateFrame() {
    if (m_isBegin) ControlMap::mapState = MapState::None;    // whoever else thinks that the child may drive
}

}  // namespace police
