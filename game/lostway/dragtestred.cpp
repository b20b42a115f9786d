/*
 * Moves a knob through a forked groove after the finger. The pointer events only record where the
 * knob should go, and OnFrame() moves it there at a limited speed, with Groove deciding which way
 * is open. When the finger lifts, the knob catches up at once and Release() judges where it
 * stands. A wrong end shakes; the correct end locks the knob and, after a last short slide, calls
 * m_callBack. Hints repeat while nobody holds the knob.
 */
#include "lostway/dragtestred.h"

#include "soundtrack/SoundManager.h"
#include "world/Clocks.h"
#include "world/Tween.h"

namespace police {

constexpr const char* Size = "scaleOfmesh";      // name of the tweens that scale the knob

void dragtestred::Describe(Type<dragtestred>& type) {
    type.Needs("movePath", &dragtestred::movePath);
    type.Needs("movePath2", &dragtestred::movePath2);
    type.Needs("wrongPoint", &dragtestred::wrongPoint);
    type.Needs("wrongPoint1", &dragtestred::wrongPoint1);
    type.Needs("rightPoint", &dragtestred::rightPoint);
    type.Field("distance", &dragtestred::distance);
    type.Needs("meshCollider", &dragtestred::meshCollider);
    type.Needs("blueEffect", &dragtestred::blueEffect);
    type.Needs("m_camera", &dragtestred::m_camera);
    type.Field("isCanMove", &dragtestred::isCanMove);
}

void dragtestred::Init() {
    AddWay(movePath);
    Init2();
}

void dragtestred::AddWay(const std::vector<Ref<Object>>& path) {
    Groove::Way& way = groove.ways.emplace_back();
    // Local positions are used because the knob is moved in the same parent's space. Depth is
    // dropped, as the groove is flat.
    for (const Ref<Object>& corner : path) way.push_back(Vec2(corner->LocalPosition()));
}

void dragtestred::OnFirstFrame() {
    Init();
    object->SetLocalPosition(movePath.at(0)->LocalPosition());
    // Until this delay has passed, isCanMove keeps its initial value, and OnPointerDown() ignores
    // touches unless the scene has set it to true.
    After(GameSeconds(2.1), [this] {
        isCanMove = true;
        Hint();
        HintWhenIdle();
    });
}

Vec2 dragtestred::OnPanel(Vec2 screenPoint) const {
    const Object& panel = *object->Parent();
    const Ray ray = m_camera->RayThrough(screenPoint);
    // Converting two points of the ray and subtracting them applies the panel's position, rotation
    // and scale correctly. The return line then finds where the ray reaches the knob's depth: with
    // from.z = -10, way.z = 2 and the knob at z = 0, that is 5 times `way` from `from`. The ray
    // mustn't run parallel to the panel, as way.z is the divisor.
    const Vec3 from = panel.ToLocal(ray.from), way = panel.ToLocal(ray.from + ray.direction) - from;
    return Vec2(from + way * ((object->LocalPosition().z - from.z) / way.z));
}

void dragtestred::OnPointerDown(const PointerEvent& event) {
    Sounds().PlaySceneSound("TY00_02点击或拖动某个物品");
    // The first finger keeps the knob until it lifts; a second one only causes the sound above.
    if (!isCanMove || finger != None) return;
    finger = event.id;
    wish = Vec2(object->LocalPosition());
    // Keeping the offset between finger and knob stops the knob from jumping to the middle of the
    // fingertip when it is taken.
    grip = OnPanel(event.position) - wish;
    delays.Cancel(hint);
    Grow(1.2f);
    if (DragBegin) DragBegin();
}

void dragtestred::OnDrag(const PointerEvent& event) {
    if (event.id == finger) wish = OnPanel(event.position) - grip;
}

void dragtestred::OnPointerUp(const PointerEvent& event) {
    if (event.id != finger) return;
    finger = None;
    // Without this loop, a quick swipe would be judged where the speed limit had left the knob,
    // not where the finger let go. It ends when a step no longer changes the position.
    while (Follow(groove.sight)) {}
    Release();
}

void dragtestred::OnFrame() {
    constexpr float speed = 14;    // metres a second: keeps up with any finger, and is still seen to slide round the corners
    if (finger != None) Follow(speed * clocks.frame);
}

bool dragtestred::Follow(float run) {
    const Vec3 here = object->LocalPosition();
    const Vec2 next = groove.Follow(Vec2(here), wish, run);
    object->SetLocalPosition({next, here.z});
    return next != Vec2(here);
}

void dragtestred::Release() {
    SoundManager& sounds = Sounds();
    sounds.PlaySceneSound("11013滑动摇杆");
    Grow(1);
    if (EndDrag) EndDrag();
    HintWhenIdle();
    for (const Ref<Object>& end : {wrongPoint, wrongPoint1}) {
        if (!IsAt(end, distance)) continue;
        DebugBuild::Log("Wrong Song");
        ShakeTurn(end, {0, 0, 12}, 0.5f);
        sounds.PlaySceneSound("11014摇杆滑动错误");
        if (!sounds.isPlay("11010")) sounds.PlayVoice("11010", 0.1f);
    }
    // With the default distance of 0.16, the knob may be up to 0.4 away here.
    if (!IsAt(rightPoint, 2.5f * distance)) return;
    sounds.PlaySceneSound("11015摇杆滑动正确");
    // Locking comes before the slide, so no finger can take the knob on its way to the end. The
    // hint must be cancelled too, because HintWhenIdle() has just started it again.
    isCanMove = false;
    delays.Cancel(hint);
    blueEffect->SetActive(true);
    MoveTo(object, rightPoint->Position(), 0.2f).OnComplete(this, m_callBack);
}

void dragtestred::Grow(float size) {
    // A quick tap would otherwise leave the growing and the shrinking tween running against each
    // other.
    StopTweens(Size);
    ScaleTo(meshCollider, Vec3(size), 0.2f).InRealTime().Named(Size);
}

void dragtestred::HintWhenIdle() {
    // Cancelling first keeps a single repeating hint, however often this is called.
    delays.Cancel(hint);
    hint = Every(GameSeconds(4), [this] { Hint(); });
}

void dragtestred::Hint() {
    Sounds().PlaySceneSound("11012摇杆抖动提示");
    ShakeTurn(meshCollider, {14, 14, 0}, 0.5f);
}

void dragtestred::OnDestroyed() {
    for (const char* sound : {"11013滑动摇杆", "11014摇杆滑动错误", "11015摇杆滑动正确", "11010"})
        Sounds().DestorySound(sound, true);
}

}  // namespace police
