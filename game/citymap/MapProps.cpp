#include "citymap/MapProps.h"

#include "citymap/ControlMap.h"
#include "citymap/ReporterMap.h"
#include "citymap/ShowTipsByAStarMap.h"
#include "citymap/TavikControlMap.h"
#include "soundtrack/SoundManager.h"
#include "world/Tween.h"

namespace police {

static void Grow(Object& object, float after) {
    if (!object.Get<Animator>() && !object.Get<MeshRenderer>()) {
        for (const auto& child : object.Children())
            if (child->ActiveSelf()) Grow(*child, after);
        return;
    }
    const Vec3 size = object.LocalScale();
    object.SetLocalScale(size * 0.02f);
    ScaleTo(&object, size, 0.4f).With(Ease::BackOut).After(after);
}

void Appear(Object& object, float after) {
    object.SetActive(true);
    Grow(object, after);
}

// --- What the car and the finger meet ---

void TreeMap::OnTriggerEnter(Collider& other) {
    if (other.object->tag != "Player") return;
    effect->Play();
    if (Ref<AudioSource> source = object->GetBelow<AudioSource>()) {
        source->Stop();    // restarts the sound
        source->Play();
    }
}
void TreeMap::OnTriggerExit(Collider& other) {
    if (other.object->tag == "Player") effect->Stop();
}

void ClickBoatMap::OnClick() {
    DebugBuild::Log("点击船");
    Get<Animator>()->SetTrigger("click");
    Sounds().PlaySceneSound("CJ04_11小船摇曳");
    Sounds().PlaySceneSound("TY00_02点击或拖动某个物品");
}

// --- Others on the map ---

void Rotate::OnFrame() {
    const Vec3 car = TavikControlMap::Instance()->object->Position();
    Vec3 way = Lerp(car, Camera::Main()->object->Position(), 0.4f) - object->Position();
    way.y = 0;
    if (way != Vec3(0)) object->SetRotation(Slerp(object->Rotation(), LookRotation(way), Clamp01(clocks.frame * damping)));
}

void StepAside::OnFrame() {
    if (ControlMap::mapState == MapState::Idle) {
        if (std::exchange(isAway, false)) ScaleTo(object, size, 0.4f);
        return;
    }
    constexpr float Near = 5;    // metres from the camera: farther away, he hides nobody
    const Camera& camera = *Camera::Main();
    const Vec3 seen = camera.ToScreen(object->Position());
    const float officer = camera.ToScreen(TavikControlMap::Instance()->Tavik->Position()).z, across = seen.x / float(screen.width);
    if (isAway || seen.z < 0 || seen.z > std::min(officer, Near) || across < -0.3f || across > 1.3f) return;
    isAway = true;
    size = object->LocalScale();
    ScaleTo(object, size * 0.01f, 0.3f);
}

void TipsRotaForCarMap::Describe(Type<TipsRotaForCarMap>& type) {
    type.Needs("center", &TipsRotaForCarMap::center);
    type.Field("endPoint", &TipsRotaForCarMap::endPoint);
}
void TipsRotaForCarMap::OnFrame() {
    const Ref<ReporterMap> reporter = ReporterMap::OfVisit();
    const bool drives = ControlMap::mapState == MapState::Idle && (endPoint || reporter);
    object->Child(0)->SetActive(drives);
    if (!drives) return;
    object->SetPosition(center->Position());
    const Vec3 goal = endPoint ? endPoint->Position() : ShowTipsByAStarMap::Instance()->Ahead(reporter->endPoint->Position());
    Vec3 way = goal - object->Position();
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
