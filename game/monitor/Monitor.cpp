#include "monitor/Monitor.h"

#include <algorithm>

#include "parts/Effects.h"
#include "world/Tween.h"

namespace police::MonitorScene {

// --- The button ---

namespace {
constexpr Vec3 Up{-0.505f, 0.052f, 0.538f}, Down{-0.505f, -0.008f, 0.562f};
}

void MonitorStartButtonController::Describe(Type<MonitorStartButtonController>& type) {
    type.FullName("MonitorScene.MonitorStartButtonController");
    type.Requires<BoxCollider>();
    type.Field("isButtonOn", &MonitorStartButtonController::isButtonOn);
    type.Needs("glowingEffect", &MonitorStartButtonController::glowingEffect);
    type.Needs("lamp", &MonitorStartButtonController::lamp);
    type.Needs("offTexture", &MonitorStartButtonController::offTexture);
    type.Needs("onTexture", &MonitorStartButtonController::onTexture);
}

void MonitorStartButtonController::OnCreated() {
    Singleton::OnCreated();
    object->SetLocalPosition(Up);
    lamp->OwnMaterial().texture = offTexture;
    SwitchGlowingEffect(false);
    SwitchCollider(false);
}

void MonitorStartButtonController::OnPointerDown(const PointerEvent&) {
    EffectPlay::Instance()->Play("视频发光");
    SwitchCollider(false);
    MoveLocalTo(object, Down, 0.2f).With(Ease::Linear).OnComplete(this, [this] {
        isButtonOn = !isButtonOn;
        lamp->OwnMaterial().texture = isButtonOn ? onTexture : offTexture;
        MoveLocalTo(object, Up, 0.2f).With(Ease::Linear);
    });
}

// --- The screen ---

void SetPicture(MeshRenderer& screen, const std::shared_ptr<Texture>& picture) {
    Material& look = screen.OwnMaterial();
    look.texture = picture;
    look.colour = {1, 1, 1, picture ? 1.0f : 0.0f};
}

void MonitorScreenController::Describe(Type<MonitorScreenController>& type) {
    type.FullName("MonitorScene.MonitorScreenController");
    type.Needs("monitorBlueScreen", &MonitorScreenController::monitorBlueScreen);
    type.Needs("monitorScreen", &MonitorScreenController::monitorScreen);
}

void MonitorScreenController::Init() {
    SwitchMonitor(false);
    SetMonitorScreen(nullptr);
}


// --- The camera ---

void MonitorCameraController::OnCreated() {
    Singleton::OnCreated();
    mCamera = Get<Camera>();
    positionTweener = object->Add<ZRKTTweenPosition>();
    cameraSizeTweener = object->Add<ZRKTTweenCameraSize>();
}

float MonitorCameraController::Narrowness() const { return std::max(1.0f, 16.0f / 9 / mCamera->Aspect()); }

void MonitorCameraController::ZoomOutCamera() { Show({0.26f, 3.66f, -0.03f}, 0.75f * Narrowness()); }

void MonitorCameraController::ZoomInCamera() {
    float higher = 0.35f * (Narrowness() - 1);    // so that the timeline still hides the buttons
    Show({0.13f, 3.66f, -0.022f + higher}, 0.6f * Narrowness());
}

void MonitorCameraController::Show(Vec3 position, float size) {
    positionTweener->Init(object->LocalPosition(), position, 0.5f, 0, true);
    cameraSizeTweener->Init(Vec3(mCamera->orthographicSize), Vec3(size), 0.5f, 0, true);
}

}  // namespace police::MonitorScene
