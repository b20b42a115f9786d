#include "lostway/GManager.h"

#include <cmath>

#include "citymap/CameraMap.h"
#include "citymap/ControlMap.h"
#include "citymap/PlayerMoveMap.h"
#include "citymap/ReporterMap.h"
#include "citymap/TavikControlMap.h"
#include "figures/Lively.h"
#include "lostway/GloabalManage.h"
#include "parts/Effects.h"
#include "physics/NavAgent.h"
#include "soundtrack/SoundManager.h"
#include "world/Tween.h"

namespace police {

static const char* const parkingEffect = "车位特效";

static void Halt() {
    PlayerMoveMap::Instance->OnMoveEnd();
    Sounds().DestorySound("CJ04_05警车刹车", true);
}

Ref<Object> Rider() { return TavikControlMap::Instance()->carAnima->object->Child("刺猬"); }

void TurnRider(float heading, float lean) { TurnLocalTo(Rider(), {0, heading, -lean}, 0.6f); }

void ListenTo(Ref<Object> who, Vec3 eye) {
    Ref<TavikControlMap> officer = TavikControlMap::Instance();
    LookAt(officer->Tavik, who);
    officer->tavikAnima->CrossFade("担心", 0.3f);
    const Vec3 between = Lerp(who->Position(), eye, 0.6f);
    Face(officer->Tavik, between, 0.6f);
    const Object& car = *officer->carAnima->object;
    const Vec3 way = car.ToLocal(between) - Rider()->LocalPosition(), view = car.ToLocal(eye);
    const float lean = view.z > 0 ? std::copysign(28.0f, view.x) : 0;    // seen from the front, a bar would hide his face
    TurnRider(Degrees(std::atan2(way.x, way.z)), lean);
    Rider()->Get<Animator>()->CrossFade("担心", 0.3f);
}

void LookAhead() {
    Ref<TavikControlMap> officer = TavikControlMap::Instance();
    LookAtChild(officer->Tavik);
    officer->Tavik->SetLocalRotation(officer->carAnima->object->LocalRotation());
    officer->tavikAnima->CrossFade("等", 0.2f);
    TurnRider(0);
    Rider()->Get<Animator>()->CrossFade("欢呼", 0.2f);
}

void GManager::RecordMessage(const Object& place) {
    m_callBackPos = place.Position();
    heading = place.Rotation();
    RecordCamera();
}

void GManager::RecordCamera() {
    Ref<Camera> camera = Camera::Main();
    m_camera = {camera->object->Position(), camera->object->Rotation(), camera->fieldOfView};
}

void GManager::OnInitialized(bool hide, bool, std::function<void()> then) {
    if (hide) return RecordCamera();
    Halt();
    Ref<Object> view = Object::Create("mycamera");
    view->SetPosition(m_camera.m_pos);
    view->SetRotation(m_camera.m_rot);
    Ref<Camera> camera = view->Add<Camera>();
    camera->SetEnabled(false);
    camera->fieldOfView = m_camera.m_fieldView;
    CameraMap::Instance()->MoveTo(camera, 1, std::move(then));
}

void GManager::OnInitialized() {
    m_hide = !m_hide;
    CommonFunction();
}

void GManager::CommonFunction() {
    if (m_hide) Disapear();
    OnInitialized(m_hide);
}

void GManager::OnInitialized(bool hide) {
    ControlMap::mapState = MapState::None;
    m_tavik->Get<NavAgent>()->SetEnabled(!hide);
    if (hide) return EffectPlay::Instance()->Stop(parkingEffect);
    Halt();
    Restore();
    LookAhead();
    After(GameSeconds(1.5), [] {
        ControlMap::mapState = MapState::Idle;
        EffectPlay::Instance()->Play(parkingEffect);
    });
}

void GManager::Restore() {
    m_tavik->SetPosition(m_callBackPos);
    m_tavik->SetRotation(heading);
    TavikControlMap::Instance()->carControl->SetActiLight();
    Ref<Camera> camera = Camera::Main();
    camera->object->SetPosition(m_camera.m_pos);
    camera->object->SetRotation(m_camera.m_rot);
    camera->fieldOfView = m_camera.m_fieldView;
}

void GManager::ReturnMessage() {
    GloabalManage::Instance()->m_cutScene->OnFadeInOut([this] {
        ControlMap::mapState = MapState::Idle;
        Ref<Camera> camera = Camera::Main();
        camera->object->SetPosition(m_tavik->Position() + CameraFollowMap::Instance()->positionVector3);
        camera->object->SetRotation(m_camera.m_rot);
        camera->fieldOfView = m_camera.m_fieldView;
    });
}

void GManager::Disapear() { m_tavik->SetPosition(Vec3(1000)); }

void DetcetCollider::OnTriggerEnter(Collider& other) {
    if (isHasDetect || !IsOfficersCar(other)) return;
    isHasDetect = true;
    DebugBuild::Log("Has Record");
    GManager::Instance()->RecordMessage(*object);
}

void DetcetCollider::OnTriggerExit(Collider& other) {
    if (IsOfficersCar(other)) isHasDetect = false;
}

}  // namespace police
