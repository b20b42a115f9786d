#include "citymap/MapProps.h"

#include "citymap/ControlMap.h"
#include "citymap/TavikControlMap.h"
#include "foundation/SoundManager.h"
#include "world/Tween.h"

namespace police {

// --- Doors ---

void DoorMap::Describe(Type<DoorMap>& type) {
    type.Needs("left", &DoorMap::left);
    type.Needs("right", &DoorMap::right);
    type.Needs("end1", &DoorMap::end1);
    type.Needs("end2", &DoorMap::end2);
}
void DoorMap::Slide(float delay) {
    MoveTo(left, end1->Position(), 0.5f).After(delay);
    MoveTo(right, end2->Position(), 0.5f).After(delay);
}
void DoorMap::openDoor() {
    SoundManager::Instance().PlaySceneSound("CJ04_09糖果店门打开");
    Slide(0);
}
void BankDoorMap::openDoor() {
    DebugBuild::Log("09004银行门打开");
    Slide(0.5f);
}

void OpenDoor::OpenTheDoor() {
    Vec3 now = object->LocalEuler();
    TurnLocalTo(object, {now.x, 16, now.z}, 0.5f);
}
void OpenHeMaDoor::OpenDoor() {
    SoundManager::Instance().PlaySceneSound("10006河马家门打开");
    TurnLocalTo(object, {0, -70, 0}, 1);
}
void WoodHouseDoorMap::OpenDoor() { TurnLocalTo(object, {0, -70, 0}, 1); }

// --- What the car and the finger meet ---

void TreeMap::OnTriggerEnter(Collider& other) {
    if (other.object->tag != "Player") return;
    effect->Play();
    if (Ref<AudioSource> source = object->GetBelow<AudioSource>()) source->Play();
}
void TreeMap::OnTriggerExit(Collider& other) {
    if (other.object->tag == "Player") effect->Stop();
}

void ClickBoatMap::OnClick() {
    DebugBuild::Log("点击船");
    Get<Animator>()->SetTrigger("click");
    SoundManager::Instance().PlaySceneSound("CJ04_11小船摇曳");
    SoundManager::Instance().PlaySceneSound("TY00_02点击或拖动某个物品");
}

void RotaMinitorMap::OnFirstFrame() {
    BaseClick::OnFirstFrame();
    oldRota = object->LocalEuler();
}
void RotaMinitorMap::RotaMonitor() {
    SoundManager::Instance().PlaySceneSound("10005监控器转动");
    TurnLocalTo(object, oldRota + Vec3(0, 90, 0), 2);
}
void RotaMinitorMap::RestRota() {
    SoundManager::Instance().PlaySceneSound("10005监控器转动");
    TurnLocalTo(object, oldRota, 2);
}
void RotaMinitorMap::OnClick() {
    if (ControlMap::Instance()->caseType() == CaseType::Losthings || std::exchange(isRotaing, true)) return;
    bool isAway = std::abs(DeltaAngle(oldRota.y, object->LocalEuler().y)) > 10;
    isAway ? RestRota() : RotaMonitor();
    After(RealSeconds(3), [this] { isRotaing = false; });
}

// --- Others on the map ---

void Rotate::OnFrame() {
    Vec3 way = TavikControlMap::Instance()->object->Position() - object->Position();
    way.y = 0;
    if (way != Vec3(0)) object->SetRotation(Slerp(object->Rotation(), LookRotation(way), Clamp01(clocks.frame * damping)));
}

void TipsRotaForCarMap::Describe(Type<TipsRotaForCarMap>& type) {
    type.Needs("center", &TipsRotaForCarMap::center);
    type.Needs("endPoint", &TipsRotaForCarMap::endPoint);
}
void TipsRotaForCarMap::OnFrame() {
    object->SetPosition(center->Position());
    Vec3 way = endPoint->Position() - object->Position();
    way.y = 0;
    if (way != Vec3(0)) object->SetRotation(LookRotation(way));
}

void MoveCarMap::Describe(Type<MoveCarMap>& type) {
    type.Requires<NavAgent>();
    type.Needs("rayTransform", &MoveCarMap::rayTransform);
    type.Needs("endPoint", &MoveCarMap::endPoint);
    type.Field("render", &MoveCarMap::render);
    type.Field("texture", &MoveCarMap::texture);
}
void MoveCarMap::OnFirstFrame() {
    if (render) render->OwnMaterial().texture = texture;
    Get<NavAgent>()->Go(endPoint->Position());
    if (Ref<Animator> anima = object->GetBelow<Animator>()) anima->SetBool("isStop", false);
}
void MoveCarMap::OnLateFrame() {
    for (const RayHit& hit : RaycastAll({rayTransform->Position(), -rayTransform->Up()}, 55))
        if (hit.collider->object->name.find("daolu") != std::string::npos)
            object->SetRotation(FromTo(object->Up(), hit.normal) * object->Rotation());
}

}  // namespace police
