#pragma once

#include "parts/ZRKTTweens.h"
#include "physics/Colliders.h"
#include "ui/Pointer.h"

namespace police::MonitorScene {

// The red button on the desk. It switches the monitor on, and works only after SwitchCollider(true).
class MonitorStartButtonController : public Singleton<MonitorStartButtonController>, public PointerListener {
public:
    bool isButtonOn = false;                 // true once the child has pressed the button
    Ref<Object> glowingEffect;
    Ref<MeshRenderer> lamp;
    std::shared_ptr<Texture> offTexture, onTexture;

    void SwitchGlowingEffect(bool state) { glowingEffect->SetActive(state); }
    void SwitchCollider(bool state) { Get<Collider>()->SetEnabled(state); }

    void OnCreated() override;
    void OnPointerDown(const PointerEvent&) override;
    static void Describe(Type<MonitorStartButtonController>& type);
};

void SetPicture(MeshRenderer& screen, const std::shared_ptr<Texture>& picture);    // null picture: the screen is transparent

// The monitor's screen. It shows a blue picture with the date, and then pictures of the street.
class MonitorScreenController : public Singleton<MonitorScreenController> {
public:
    Ref<Object> monitorBlueScreen;
    Ref<MeshRenderer> monitorScreen;         // shows the pictures of the street
    void Init();                             // switches the screen off
    void SwitchMonitor(bool state) { monitorBlueScreen->SetActive(state); }
    void SetMonitorScreen(const std::shared_ptr<Texture>& texture) { SetPicture(*monitorScreen, texture); }
    void OnFirstFrame() override { Init(); }
    static void Describe(Type<MonitorScreenController>& type);
};

// Moves the camera between three views: the whole desk, the screen, and the lost dog on the screen.
class MonitorCameraController : public Singleton<MonitorCameraController> {
public:
    Ref<Camera> mCamera;
    void ZoomOutCamera();    // shows the whole desk with those behind it, on narrow screens too
    void ZoomInCamera();
    void ZoomToDog() { Show({0.13f, 3.66f, -0.105f}, 0.3f); }
    void OnCreated() override;
    static void Describe(Type<MonitorCameraController>& type) { type.FullName("MonitorScene.MonitorCameraController"); }

private:
    float Narrowness() const;
    void Show(Vec3 position, float size);
    Ref<ZRKTTweenPosition> positionTweener;
    Ref<ZRKTTweenCameraSize> cameraSizeTweener;
};

}  // namespace police::MonitorScene
