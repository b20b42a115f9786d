#include "lostway/DragBlock.h"

#include "lostway/CollierManager.h"
#include "parts/Effects.h"
#include "soundtrack/SoundManager.h"
#include "touch/BannerUtility.h"
#include "view/Renderers.h"
#include "world/Tween.h"

namespace police {

namespace {

const Vec3 Upright(270, 180, 0);    // crates are modelled lying on their backs
constexpr float Shrunk = 1 / 1.25f;
constexpr Ease Falling = Ease::Linear;    // a crate that slowed down would be there before its thump

}  // namespace

void DragBlock::OnCreated() {
    m_orignScale = object->LocalScale();
    m_originPosition = object->Position();
    m_originRoate = object->LocalEuler();
}

void DragBlock::OnPointerDown(const PointerEvent&) {
    if (!isCanClick) return;
    ScaleTo(object, m_orignScale * Shrunk, 0.1f);
    Sounds().PlaySceneSound("TY00_02点击或拖动某个物品");
}

void DragBlock::OnPointerUp(const PointerEvent&) {
    if (isCanClick) ScaleTo(object, m_orignScale, 0.1f);
}

void DragBlock::OnDragStart(const PointerEvent& event) {
    if (finger >= 0 || !Get<Collider>()->Enabled()) return;    // another finger holds it, or has loaded it
    finger = event.id;
    cameraDistance = Camera::Main()->ToScreen(object->Position()).z;
    StopTweens(object);
    if (std::exchange(isCanClick, false)) TakeUp();
}

void DragBlock::TakeUp() {
    isOverClick = true;
    TurnLocalTo(object, Upright, 0.1f);
    ScaleTo(object, m_orignScale * Shrunk, 0.1f);
    object->SetLayerOfAll(DefaultAdd);
}

void DragBlock::OnDrag(const PointerEvent& event) {
    if (event.id != finger) return;
    if (!isOverClick && (dragTime += clocks.frame) > 0.1f) TakeUp();    // it was caught on its way back
    Ref<Camera> eye = Camera::Main();
    Ref<BannerUtility> banner = BannerUtility::Instance();
    banner->Initial(reference->Position(), object->Position(), eye);
    Vec3 place = eye->ToWorld({event.position.x, banner->CalculatorOffset(event.position), cameraDistance});
    Vec3 from = eye->object->Position();
    float ground = m_originPosition.y;
    if (place.y < ground) place = Lerp(from, place, (from.y - ground) / (from.y - place.y));
    object->SetPosition(place);
}

void DragBlock::OnDragEnd(const PointerEvent& event) {
    if (event.id != finger) return;
    finger = -1;
    isOverClick = false;
    dragTime = 0;
    Ref<Object> place = PlaceBelow();
    if (place) DropInto(*place);
    else HopBack();
}

// Returns the place behind the crate's middle if it is empty and for this fruit, or null.
Ref<Object> DragBlock::PlaceBelow() const {
    Ref<Camera> eye = Camera::Main();
    for (const RayHit& hit : RaycastAll(eye->RayThrough(Vec2(eye->ToScreen(object->Position()))))) {
        const Object& found = *hit.collider->object;
        if (&found == object) continue;
        Ref<MeshRenderer> crate = found.Get<MeshRenderer>();
        Ref<Tag> tag = found.Get<Tag>();
        bool fits = crate && !crate->Enabled() && tag && tag->m_type == Get<Tag>()->m_type;
        return fits ? hit.collider->object : nullptr;
    }
    return nullptr;
}

void DragBlock::DropInto(const Object& place) {
    Get<Collider>()->SetEnabled(false);
    TurnLocalTo(object, Upright, 0.1f);
    ScaleTo(object, m_orignScale, 0.4f);
    MoveTo(object, place.Position(), 0.4f).With(Falling).OnComplete(this, [this] {
        object->SetLayerOfAll(Default);
        Sounds().PlaySceneSound("11007纸箱操作正确");
        bool second = CollierManager::Instance()->m_colliderType == ColliderType::车厢2;
        Vec3 before = second ? Vec3(0.2f, -0.05f, -0.15f) : Vec3(0.01f, -0.078f, -0.4f);
        EffectPlay::Instance()->Play("填入水果", object->Position() - before);
        m_action();
    });
}

void DragBlock::HopBack() {
    Sounds().PlaySceneSound("11008纸箱操作错误");
    TurnLocalTo(object, m_originRoate, 0.1f);
    ScaleTo(object, m_orignScale, 0.1f);
    TweenTo(object, [] { return 0.0f; }, [this, from = object->Position()](float share) {
        object->SetPosition(Lerp(from, m_originPosition, share) + Vec3(0, 0.5f * std::sin(share * Pi), 0));
    }, 1, 0.4f).With(Falling).OnComplete(this, [this] {
        object->SetLayerOfAll(Default);
        isCanClick = true;
    });
}

}  // namespace police
