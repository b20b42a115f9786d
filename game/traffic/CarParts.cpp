#include "traffic/CarParts.h"

#include "traffic/TrafficGameControl.h"
#include "world/Tween.h"

namespace police {

Ref<DragCarTraffic> CarOf(Ref<Collider> collider) {
    return collider->object->tag == "Car" ? collider->object->GetAbove<DragCarTraffic>() : nullptr;
}

// --- What it feels ---

void CarTriggerTraffic::Describe(Type<CarTriggerTraffic>& type) {
    type.Needs("dragCar", &CarTriggerTraffic::dragCar);
    type.Method<&CarTriggerTraffic::OnHeadTrigger>("OnHeadTrigger");
    type.Method<&CarTriggerTraffic::OnHeadTriggerExit>("OnHeadTriggerExit");
    type.Method<&CarTriggerTraffic::OnBiggerColliderTriggerEnter>("OnBiggerColliderTriggerEnter");
}

void CarTriggerTraffic::OnHeadTrigger(Ref<Collider> collider) {
    if (Ref<DragCarTraffic> car = CarOf(collider)) dragCar->HeadTriggerEnter(*car);
    else if (collider->object->tag == "Bridge") dragCar->HeadTriggerEnterBridge();
}

void CarTriggerTraffic::OnHeadTriggerExit(Ref<Collider> collider) {
    if (CarOf(collider)) dragCar->HeadTriggerExit();
}

void CarTriggerTraffic::OnBiggerColliderTriggerEnter(Ref<Collider> collider) {
    Ref<DragCarTraffic> other = CarOf(collider);
    bool isOnItsWay = dragCar->carState == CarState::Normal || dragCar->carState == CarState::TriggerEnd;
    if (!other || isStop || !isOnItsWay || dragCar->TargetIndex() != other->TargetIndex() ||
        dragCar->object->Position().x >= other->object->Position().x ||
        TrafficGameControl::Instance()->trafficGameState != TrafficGameState::normal)
        return;
    isStop = true;
    dragCar->CarStop();
    After(GameSeconds(1), [this] {
        isStop = false;
        dragCar->CarReStart();
    });
}

// --- What it looks like ---

void TruckRotaTraffic::Describe(Type<TruckRotaTraffic>& type) { type.Needs("headBone", &TruckRotaTraffic::headBone); }

void TruckRotaTraffic::HeadRota(Vec3 way, float lookAtTime) {
    RotateTo(headBone, LookRotation({way.x, 0, way.z}), lookAtTime).Named("LookAt");
}

void InitCarColorTraffic::Describe(Type<InitCarColorTraffic>& type) {
    type.Needs("thisRender", &InitCarColorTraffic::thisRender);
    type.Needs("text", &InitCarColorTraffic::text);
    type.Needs("badges", &InitCarColorTraffic::badges);
}

void InitCarColorTraffic::OnFirstFrame() {
    int color = int(object->GetAbove<DragCarTraffic>()->carDataConfig.carColor);
    thisRender->OwnMaterial().texture = text.at(size_t(color));
    badges->ChooseType(color);
}

// --- Its way ---

void CreateTipsRoadTraffic::TwinkleMesh(Ref<Object> mesh) {
    if (!mesh) return;
    StopTwinkle();
    blinking = mesh;
    Start(Twinkle(mesh));
}

void CreateTipsRoadTraffic::StopTwinkle() {
    StopRoutines();
    if (blinking) blinking->Destroy();
}

Routine CreateTipsRoadTraffic::Twinkle(Ref<Object> mesh) {
    for (int i = 0; i < 5 && mesh; i++) {
        mesh->SetActive(!mesh->ActiveSelf());
        co_await GameSeconds(0.3);
    }
    if (mesh) mesh->Destroy();
}

}  // namespace police
