#include "lostway/RoadAnimals.h"

#include "citymap/ReporterMap.h"

namespace police {

// --- Who waves at the road ---

void ShowAnimator::Describe(Type<ShowAnimator>& type) {
    type.Field("m_type", &ShowAnimator::m_type);
    type.Field("m_animatorId", &ShowAnimator::m_animatorId);
}

void ShowMessage::Describe(Type<ShowMessage>& type) {
    type.Field("m_type", &ShowMessage::m_type);
    type.Needs("m_animal", &ShowMessage::m_animal);
    type.Needs("m_Camera", &ShowMessage::m_Camera);
}

void ColliderShowNpcBack::Describe(Type<ColliderShowNpcBack>& type) { type.Field("m_type", &ColliderShowNpcBack::m_type); }
void ColliderShowNpcBack::OnTriggerEnter(Collider& other) {
    if (m_callBack && IsOfficersCar(other)) m_callBack(m_type);
}

void NpcAnimalManage::Describe(Type<NpcAnimalManage>& type) {
    type.Needs("m_animal", &NpcAnimalManage::m_animal);
    type.Needs("m_showMessage", &NpcAnimalManage::m_showMessage);
}

void NpcAnimalManage::OnFirstFrame() {
    for (const auto& place : m_animal) place->m_callBack = [this](ShowAnimator which) { SwitchObject(which); };
}

void NpcAnimalManage::SwitchObject(ShowAnimator m_showAnimator) {
    for (const ShowMessage& message : m_showMessage) {
        if (message.m_type.m_type != m_showAnimator.m_type) continue;
        bool isWanted = message.m_type == m_showAnimator;
        message.m_animal->SetActive(isWanted);
        if (isWanted) CollierManager::Instance()->m_talkCamera = message.m_Camera;
    }
}

// --- The views ---

void ScanCamera::Describe(Type<ScanCamera>& type) {
    type.Field("type", &ScanCamera::type);
    type.Needs("camera", &ScanCamera::camera);
    type.Needs("cameraend", &ScanCamera::cameraend);
}

ScanCamera ScanCameraManager::Find(ColliderType type) const {
    auto found = std::ranges::find(scanCamera, type, &ScanCamera::type);
    return found == scanCamera.end() ? ScanCamera() : *found;
}

// --- The house ---

void HideHouse::Describe(Type<HideHouse>& type) {
    type.Needs("m_house", &HideHouse::m_house);
    type.Needs("m_door", &HideHouse::m_door);
    type.Field("alpha", &HideHouse::alpha);
}

void HideHouse::Paint(Colour colour) {
    for (const auto& part : {m_house, m_door}) part->OwnMaterial().colour = colour;
}

void HideHouse::HideStillHouse() {
    m_isStillHide = true;
    Paint(alpha);
}

void HideHouse::OnTriggerEnter(Collider& other) {
    if (other.object->tag == "Player") Paint(alpha);
}
void HideHouse::OnTriggerExit(Collider& other) {
    if (other.object->tag == "Player" && !m_isStillHide) Paint(Colour());
}

// --- On the screen ---

void ShowOrHide::Describe(Type<ShowOrHide>& type) { type.Needs("m_originRectTransform", &ShowOrHide::m_originRectTransform); }

void ShowOrHide::OnEnabled() {
    Ref<Rect> rect = Get<Rect>();
    if (!m_defaultRectPosition) m_defaultRectPosition = rect->position;
    rect->position = m_originRectTransform->position;
    SlideTo(*m_defaultRectPosition, 0.5f);
}

void ShowOrHide::OnDisabled() { Get<Rect>()->position = m_originRectTransform->position; }

void ShowOrHide::HideTween(float delayTime) {
    SlideTo(m_originRectTransform->position, delayTime).OnComplete(this, [this] { object->SetActive(false); });
}

Tween ShowOrHide::SlideTo(Vec2 place, float seconds) {
    m_tween.Stop();
    Ref<Rect> rect = Get<Rect>();
    return m_tween = TweenTo(rect.Get(), [rect] { return Vec4(rect->position, 0, 0); },
                             [rect](Vec4 now) { rect->position = Vec2(now); }, Vec4(place, 0, 0), seconds);
}

}  // namespace police
