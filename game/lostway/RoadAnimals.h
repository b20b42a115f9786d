#pragma once

#include <optional>

#include "lostway/CollierManager.h"
#include "ui/Rect.h"
#include "view/Renderers.h"
#include "world/Tween.h"

namespace police {

// One of those who wave at the road: at which event, and which of them.
struct ShowAnimator {
    ColliderType m_type{};
    int m_animatorId = 0;
    bool operator==(const ShowAnimator&) const = default;
    static void Describe(Type<ShowAnimator>& type);
};
struct ShowMessage {
    ShowAnimator m_type;
    Ref<Object> m_animal;                    // hidden until the car comes near
    Ref<Camera> m_Camera;                    // on him, while he asks for help
    static void Describe(Type<ShowMessage>& type);
};

// A place on the road, some way before one of them.
class ColliderShowNpcBack : public Component, public ContactListener {
public:
    ShowAnimator m_type;
    std::function<void(ShowAnimator)> m_callBack;
    void OnTriggerEnter(Collider& other) override;
    static void Describe(Type<ColliderShowNpcBack>& type);
};

// Lets them come to the road as the car comes near.
class NpcAnimalManage : public Component {
public:
    std::vector<Ref<ColliderShowNpcBack>> m_animal;
    std::vector<ShowMessage> m_showMessage;

    void SwitchObject(ShowAnimator m_showAnimator);    // this one, and no other at the same event

    void OnFirstFrame() override;
    static void Describe(Type<NpcAnimalManage>& type);
};

// The views on the way to each event: the first one flown by, the second one where it is seen best.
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

// A house that one looks through while the officer's car is behind it.
class HideHouse : public Component, public ContactListener {
public:
    Ref<MeshRenderer> m_house, m_door;
    Colour alpha{1, 1, 1, .3f};

    void HideStillHouse();                   // for good

    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
    static void Describe(Type<HideHouse>& type);

private:
    void Paint(Colour colour);
    bool m_isStillHide = false;
};

// On the screen: slides in whenever it is shown.
class ShowOrHide : public Component {
public:
    Ref<Rect> m_originRectTransform;         // the place that it comes from

    void HideTween(float delayTime);         // slides out in that many seconds, and is hidden

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Type<ShowOrHide>& type);

private:
    Tween SlideTo(Vec2 place, float seconds);
    std::optional<Vec2> m_defaultRectPosition;    // where it rests
    Tween m_tween;
};

}  // namespace police
