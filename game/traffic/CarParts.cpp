#include "traffic/CarParts.h"

#include "traffic/TrafficGameControl.h"
#include "world/Tween.h"

namespace police {

Ref<DragCarTraffic> CarOf(Ref<Collider> collider) {
    return collider->object->tag == "Car" ? collider->object->GetAbove<DragCarTraffic>() : nullptr;
}

// --- A car's triggers ---

void CarTriggerTraffic::Describe(Type<CarTriggerTraffic>& type) {
    type.Needs("dragCar", &CarTriggerTraffic::dragCar);
    type.Method<&CarTriggerTraffic::OnHeadTrigger>("OnHeadTrigger");
    type.Method<&CarTriggerTraffic::OnHeadTriggerExit>("OnHeadTriggerExit");
    type.Method<&CarTriggerTraffic::OnBiggerColliderTriggerEnter>("OnBiggerColliderTriggerEnter");
    type.Method<&CarTriggerTraffic::OnBiggerColliderTriggerExit>("OnBiggerColliderTriggerExit");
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
    if (!other || isStop || !dragCar->IsOnItsWay() || dragCar->targetIndex() != other->targetIndex() ||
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

void CarTriggerTraffic::OnBiggerColliderTriggerExit(Ref<Collider> collider) {
    if (CarOf(collider) && clocks.scale > 0) clocks.scale = 1;    // 0: the game is paused
}

// --- A car's looks ---

void TruckRotaTraffic::Describe(Type<TruckRotaTraffic>& type) {
    type.Needs("headBone", &TruckRotaTraffic::headBone);
    type.Needs("tailBone", &TruckRotaTraffic::tailBone);
}

void TruckRotaTraffic::Turn(Ref<Object> bone, Vec3 way, float seconds) {
    RotateTo(bone, LookRotation({way.x, 0, way.z}), seconds).With(Ease::QuadOut).Named("LookAt");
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

// --- A car's route ---

void CreateTipsRoadTraffic::Describe(Type<CreateTipsRoadTraffic>& type) {
    type.Field("createDis", &CreateTipsRoadTraffic::createDis);
    type.Needs("roadTips", &CreateTipsRoadTraffic::roadTips);
}

void CreateTipsRoadTraffic::TwinkleMesh(Ref<Object> mesh) {
    if (!mesh) return;
    StopTwinkle();
    blinking = mesh;
    Start(Twinkle(mesh), "twinkle");
}

void CreateTipsRoadTraffic::StopTwinkle() {
    StopRoutines("twinkle");
    if (blinking) blinking->Destroy();
}

Routine CreateTipsRoadTraffic::Twinkle(Ref<Object> mesh) {
    for (int i = 0; i < 5 && mesh; i++) {
        mesh->SetActive(!mesh->ActiveSelf());
        co_await GameSeconds(0.3);
    }
    if (mesh) mesh->Destroy();
}

void CreateTipsRoadTraffic::Clear() {
    StopRoutines("arrows");
    for (Ref<Object> arrow : listOfRoad)
        if (arrow) arrow->Destroy();
    listOfRoad.clear();
}

void CreateTipsRoadTraffic::CreateByList(const std::vector<Vec3>& list) {
    Clear();
    Start(Create(Polyline(list)), "arrows");
}

Routine CreateTipsRoadTraffic::Create(Polyline way) {
    const Vec3 lift(0, 0.05f, 0);
    int count = int(way.Length() / createDis);
    for (int i = 0; i + 1 < count; i++) {
        Vec3 place = way.At(float(i) * createDis), next = way.At(float(i + 1) * createDis);
        Ref<Object> arrow = roadTips->Clone();
        arrow->SetParent(nullptr);
        arrow->SetPosition(place + lift);
        arrow->SetRotation(LookRotation(next - place));
        arrow->SetActive(true);
        arrow->Get<OnCarTriggerRoadTips>()->InitColor(*Get<DragCarTraffic>());
        listOfRoad.push_back(arrow);
        co_await GameSeconds(0.05);
    }
}

void OnCarTriggerRoadTips::Describe(Type<OnCarTriggerRoadTips>& type) {
    type.Needs("texture", &OnCarTriggerRoadTips::texture);
}

void OnCarTriggerRoadTips::OnFirstFrame() {
    Vec3 size = object->LocalScale();
    object->SetLocalScale(Vec3(0));
    ScaleTo(object, size, 0.1f);
}

void OnCarTriggerRoadTips::InitColor(DragCarTraffic& drag) {
    targetCar = &drag;
    object->GetBelow<MeshRenderer>()->OwnMaterial().texture = texture.at(size_t(drag.carDataConfig.carColor));
}

void OnCarTriggerRoadTips::OnTriggerEnter(Collider& other) {
    if (Ref<DragCarTraffic> car = CarOf(&other); car && car == targetCar) object->Destroy();
}

}  // namespace police
