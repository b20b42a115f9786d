#include "lostway/RoadAnimals.h"

#include "citymap/MapProps.h"
#include "citymap/ReporterMap.h"

namespace police {

// --- Characters who wave by the road ---

void ShowAnimator::Describe(Type<ShowAnimator>& type) {
    type.Field("m_type", &ShowAnimator::m_type);
    type.Field("m_animatorId", &ShowAnimator::m_animatorId);
}

void ShowMessage::Describe(Type<ShowMessage>& type) {
    type.Field("m_type", &ShowMessage::m_type);
    type.Needs("m_animal", &ShowMessage::m_animal);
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
        const bool comes = message.m_type == m_showAnimator;
        if (!comes) message.m_animal->SetActive(false);
        else if (!message.m_animal->ActiveSelf()) Appear(*message.m_animal);
        if (comes) m_currentMessage = message;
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

}  // namespace police
