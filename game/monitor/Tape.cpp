#include "monitor/Tape.h"

#include "monitor/Monitor.h"
#include "parts/Effects.h"
#include "soundtrack/SoundManager.h"
#include "touch/BannerUtility.h"
#include "world/Tween.h"

namespace police::MonitorScene {
namespace {

constexpr Vec3 HiddenPosition{-1.933f, 1.3f, -0.135f}, ShowPosition{-0.42f, 1.3f, -0.135f};
constexpr float DefaultScale = 1.7f, DraggingScale = 1.5f;
constexpr float Nearer = 0.3f;    // metres that it comes towards the camera while it is held: in front of the monitor's button

const Camera& Eye() { return *MonitorCameraController::Instance()->mCamera; }

}  // namespace

// --- The tape ---

void TapeController::Describe(Type<TapeController>& type) {
    type.FullName("MonitorScene.TapeController");
    type.Requires<BoxCollider>();
    type.Needs("shakeAnimationTweener", &TapeController::shakeAnimationTweener);
    type.Needs("rightConner", &TapeController::rightConner);
    type.Property("isDraggingTape", &TapeController::IsHeld);
}

void TapeController::OnCreated() {
    Singleton::OnCreated();
    object->SetLocalPlace(HiddenPosition, FromEuler({303, 224, 229}), Vec3(DefaultScale));
    SwitchBoxCollider(false);
}

void TapeController::DisplayTape() {
    Sounds().PlaySceneSound("10009录像带滑出");
    MoveLocalTo(object, ShowPosition, 0.7f).OnComplete(this, [this] {
        SwitchBoxCollider(true);
        shakeInitialPosition = object->LocalPosition();
    });
}

void TapeController::PlayShakeAnimation() {
    if (!shakeAnimationTweener) return;
    Sounds().PlaySceneSound("10010录像带抖动");
    shakeAnimationTweener->Init(shakeInitialPosition, shakeInitialPosition + Vec3(0.05f, 0, 0), 0.7f, 0, true);
}

void TapeController::OnGrasp(const PointerEvent&) {
    StopShakeAnimation();
    object->SetLocalScale(Vec3(DraggingScale));
    initPosition = object->Position();
    tapeDistanceToCamera = Eye().ToScreen(initPosition).z - Nearer;
    Sounds().PlaySceneSound("TY00_02点击或拖动某个物品");
    MonitorTapeSlotController::Instance()->SetToDraggingScale();
    MonitorTapeSlotController::Instance()->SwitchGlowEffect(true);
}

void TapeController::OnDragStart(const PointerEvent&) {
    Ref<Camera> eye = MonitorCameraController::Instance()->mCamera;
    BannerUtility::Instance()->Initial(rightConner->Position(), object->Position(), eye);
}

void TapeController::OnCarry(const PointerEvent& event) {
    const float y = BannerUtility::Instance()->CalculatorOffset(event.position);
    object->SetPosition(Eye().ToWorld({event.position.x, y, tapeDistanceToCamera}));
}

void TapeController::OnRelease(const PointerEvent& event) {
    Ref<MonitorTapeSlotController> slot = MonitorTapeSlotController::Instance();
    object->SetLocalScale(Vec3(DefaultScale));
    if (!slot->IsUnder(event.position)) {
        object->SetPosition(initPosition);
        slot->SetToDefaultScale();
        slot->SwitchGlowEffect(false);
        return;
    }
    DeleteShakeAnimation();
    SwitchBoxCollider(false);
    Sounds().PlaySceneSound("10011录像带插入");
    slot->InsertTape();
}

// --- The slot ---

void MonitorTapeSlotController::Describe(Type<MonitorTapeSlotController>& type) {
    type.FullName("MonitorScene.MonitorTapeSlotController");
    type.Requires<BoxCollider>();
    type.Field("isTapeInserted", &MonitorTapeSlotController::isTapeInserted);
    type.Needs("glowingEffectParent", &MonitorTapeSlotController::glowingEffectParent);
}

void MonitorTapeSlotController::OnCreated() {
    Singleton::OnCreated();
    SetToDefaultScale();
    SwitchGlowEffect(false);
}

bool MonitorTapeSlotController::IsUnder(Vec2 finger) const {
    const auto hits = RaycastAll(Eye().RayThrough(finger), Eye().far, AllButIgnored, true);
    return std::ranges::any_of(hits, [this](const RayHit& hit) { return hit.collider->object == object; });
}

void MonitorTapeSlotController::ScaleTapeSlot(Vec3 targetScale) { ScaleTo(object, targetScale, 0.5f); }

Routine MonitorTapeSlotController::InsertTapeCoroutine() {
    Ref<Object> tape = TapeController::Instance()->object;
    SwitchGlowEffect(false);
    tape->SetParent(object);
    ScaleTapeSlot({1.2f, 1, 1.2f});
    MoveLocalTo(tape, {0.068f, 0.552f, -0.013f}, 0.5f);
    ScaleTo(tape, {1.8f, 1.5f, 1.5f}, 0.5f);
    TurnLocalTo(tape, {360, 270, 180}, 0.5f);
    co_await GameSeconds(0.5);
    MoveLocalTo(tape, {0.068f, -0.154f, -0.013f}, 0.5f);
    co_await GameSeconds(0.5);
    isTapeInserted = true;
    ScaleTapeSlot(Vec3(1));
    co_await GameSeconds(0.5);
    EffectPlay::Instance()->Play("录像发光");
}

}  // namespace police::MonitorScene
