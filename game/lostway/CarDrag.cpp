#include "lostway/CarDrag.h"

#include "core/ObjectExtensions.h"
#include "lostway/NumTags.h"
#include "motion/Animator.h"
#include "physics/Colliders.h"
#include "soundtrack/SoundManager.h"
#include "touch/BannerUtility.h"
#include "world/Tween.h"

namespace police {

constexpr float Held = 1.2f;       // its scale while it is dragged
constexpr float Lift = 0.35f;      // metres that it floats above the ground at least

void CarMessage::Describe(Type<CarMessage>& type) {
    type.Needs("m_carTexture", &CarMessage::m_carTexture);
    type.Needs("m_carNum", &CarMessage::m_carNum);
}

void CarMessage::OnInitialCar(int id, std::shared_ptr<Texture> m_car, std::shared_ptr<Texture> m_num) {
    m_carTexture->OwnMaterial().texture = std::move(m_car);
    m_carNum->OwnMaterial().texture = std::move(m_num);
    object->Add<NumTags>()->m_tagNum = id;
}

void CarDrag::Describe(Type<CarDrag>& type) {
    type.Needs("reference", &CarDrag::reference);
    type.Needs("m_effect", &CarDrag::m_effect);
    type.Field("m_isCanClick", &CarDrag::m_isCanClick);
}

void CarDrag::Scale(float factor, float seconds) {
    Tween(scaling).Stop();
    scaling = ScaleTo(object, m_orignScale * factor, seconds).Id();
}

void CarDrag::OnPointerDown(const PointerEvent&) {
    if (holder) return;
    Scale(Held, 0.2f);
    Sounds().PlaySceneSound("TY00_02点击或拖动某个物品");
    cameraDistance = glm::distance(object->Position(), Camera::Main()->object->Position());
}

void CarDrag::OnPointerUp(const PointerEvent& finger) {
    if (!holder || holder == finger.id) Scale(1, 0.2f);
}

// A finger holds the car from its first move. While the car rolls back, it can't be held.
bool CarDrag::IsHeldBy(const PointerEvent& finger) {
    if (!holder && m_isCanClick) {
        holder = finger.id;
        Scale(Held, 0);
        SetChildrenLayer(*object, DefaultAdd);
    }
    return holder == finger.id;
}

void CarDrag::OnDrag(const PointerEvent& finger) {
    if (!IsHeldBy(finger)) return;
    Ref<BannerUtility> banner = BannerUtility::Instance();
    banner->Initial(reference->Position(), object->Position(), Camera::Main());
    // At a constant distance from the camera, the car would sink into the ground in the lower part of the screen.
    const Ray ray = Camera::Main()->RayThrough({finger.position.x, banner->CalculatorOffset(finger.position)});
    const float lowest = object->Parent()->Position().y + Lift;
    Vec3 place = ray.At(cameraDistance);
    if (place.y < lowest) place = ray.At((lowest - ray.from.y) / ray.direction.y);
    object->SetPosition(place);
}

void CarDrag::OnDragEnd(const PointerEvent& finger) {
    if (holder != finger.id) return;
    holder.reset();
    m_isCanClick = false;
    for (const PointerHit& hit : EventSystem::HitsAt(finger.position)) {
        if (hit.object->tag != "road") continue;
        Ref<NumTags> spot = hit.object->Get<NumTags>();
        if (spot && spot->m_tagNum == Get<NumTags>()->m_tagNum) return Park(hit.object);
        break;
    }
    RollHome();
}

void CarDrag::Park(Ref<Object> spot) {
    Get<SphereCollider>()->SetEnabled(false);
    Scale(1, 0.4f);
    MoveTo(object, spot->Position(), 0.2f).OnComplete(this, [this] {
        m_effect->SetActive(true);
        m_action();
        Get<Animator>()->SetEnabled(true);
        SetChildrenLayer(*object, Default);
        RotateTo(object, FromEuler({0, -90, 0}), 0.01f);
        Sounds().PlaySceneSound("11019正确停车的反馈音效");
    });
}

void CarDrag::RollHome() {
    Sounds().PlaySceneSound("11004拼图错误");
    Scale(1, 0.4f);
    MoveLocalTo(object, Vec3(0), 0.5f).OnComplete(this, [this] {
        SetChildrenLayer(*object, Default);
        m_isCanClick = true;
    });
}

}  // namespace police
