#pragma once

#include "lostway/CollierManager.h"
#include "view/Camera.h"

namespace police {

// An event is a small game that interrupts the ride in the lost-way case. Near the place of an event, characters stand by the
// road and wave. ShowAnimator identifies such a character by the event and by his number at this event.
struct ShowAnimator {
    ColliderType m_type{};
    int m_animatorId = 0;
    bool operator==(const ShowAnimator&) const = default;
    static void Describe(Type<ShowAnimator>& type);
};
struct ShowMessage {
    ShowAnimator m_type;
    Ref<Object> m_animal;                    // hidden until the car comes near
    static void Describe(Type<ShowMessage>& type);
};

// A trigger on the road, some way before a waving character. Calls m_callBack when the officer's car enters it.
class ColliderShowNpcBack : public Component, public ContactListener {
public:
    ShowAnimator m_type;
    std::function<void(ShowAnimator)> m_callBack;
    void OnTriggerEnter(Collider& other) override;
    static void Describe(Type<ColliderShowNpcBack>& type);
};

// Shows the waving characters when the car comes near.
class NpcAnimalManage : public Component {
public:
    std::vector<Ref<ColliderShowNpcBack>> m_animal;
    std::vector<ShowMessage> m_showMessage;
    ShowMessage m_currentMessage;            // the character shown last

    void SwitchObject(ShowAnimator m_showAnimator);    // shows this character, and hides the others of the same event

    void OnFirstFrame() override;
    static void Describe(Type<NpcAnimalManage>& type);
};

// The two cameras of an event: `camera` shows it from afar, `cameraend` shows the character who asks for help.
struct ScanCamera {
    ColliderType type{};
    Ref<Camera> camera, cameraend;
    static void Describe(Type<ScanCamera>& type);
};
class ScanCameraManager : public Component {
public:
    std::vector<ScanCamera> scanCamera;

    Ref<Camera> GetScanCamera(ColliderType type) const { return Find(type).camera; }
    Ref<Camera> GetScanCameraend(ColliderType type) const { return Find(type).cameraend; }

    static void Describe(Type<ScanCameraManager>& type) { type.Needs("scanCamera", &ScanCameraManager::scanCamera); }

private:
    ScanCamera Find(ColliderType type) const;
};

}  // namespace police
