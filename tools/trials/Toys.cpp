/*
 * Moves things in the prototypes, either by time, by finger or at the end of a game round. A
 * Traveller asks its Way for a position in each frame. A Peg follows the finger and then raises
 * `moved`, the moment at which a PegLoop through it has to be laid again. PathGoal runs in a
 * circle: goal reached, celebration, back to the start, wait for the goal again.
 */
#include "trials/Toys.h"

#include "soundtrack/SoundManager.h"
#include "view/Camera.h"
#include "world/Clocks.h"

namespace police {

void Traveller::Describe(Type<Traveller>& type) {
    type.Needs("way", &Traveller::way);
    type.Field("speed", &Traveller::speed);
}

void Traveller::OnFrame() {
    constexpr float Ahead = 0.1f;    // metres, to find the direction
    const Ref<Way> along = way->Get<Way>();
    const float length = along->Length();
    // Keeps the divisions by the length below from failing on an empty path.
    if (length <= Ahead) return;
    // On a path of 10 m, speed 2 and a frame of 0.1 s add 0.02; from 0.99 the share wraps round to
    // 0.01.
    share = std::fmod(share + speed * clocks.frame / length, 1.0f);
    const Vec3 here = along->At(share), next = along->At(std::min(share + Ahead / length, 1.0f));
    object->SetPosition(here);
    // At the very end both points coincide and give no direction, so the last rotation stays.
    if (!Same(here, next)) object->SetRotation(LookRotation(next - here));
}

void Peg::Describe(Type<Peg>& type) {
    type.Field("field", &Peg::field);
    type.Field("company", &Peg::company);
    type.Field("moved", &Peg::moved);
}

void Peg::OnDrag(const PointerEvent& event) {
    const Object& ground = *object->Parent();
    const Ray ray = Camera::Main()->RayThrough(event.position);
    const Vec3 old = object->LocalPosition(), from = ground.ToLocal(ray.from), way = ground.ToLocal(ray.At(1)) - from;
    // Cuts the ray with the plane at the peg's height, in the parent's space. From height 10 with
    // way.y = -2 down to height 0, the factor is 5.
    const Vec3 finger = from + way * ((old.y - from.y) / way.y);
    // The step is taken after clamping, so the company stops together with the peg at the edge and
    // keeps its distances.
    const Vec3 step = Vec3(std::clamp(finger.x, -field.x, field.x), old.y, std::clamp(finger.z, -field.y, field.y)) - old;
    object->SetLocalPosition(old + step);
    for (const Ref<Object>& other : company) other->SetLocalPosition(other->LocalPosition() + step);
    moved.Raise();
}

void PegLoop::Describe(Type<PegLoop>& type) {
    type.Requires<BezierCurve>();
    type.Needs("pegs", &PegLoop::pegs);
    type.Method<&PegLoop::Lay>("Lay");
}

void PegLoop::Lay() {
    BezierCurve& curve = *Get<BezierCurve>();
    const int count = int(pegs.size());
    // Wraps round at both ends: with 5 pegs, place(-1) is peg 4 and place(5) is peg 0, which
    // closes the curve.
    auto place = [&](int i) { return object->ToLocal(pegs[size_t((i + count) % count)]->Position()); };
    for (int i = 0; i < count; i++) {
        if (i == curve.NodeCount()) curve.AddNode({});
        // A third of the Catmull-Rom tangent (next - previous) / 2. The handles are opposite, so
        // the curve has no corner at the peg.
        const Vec3 handle = (place(i + 1) - place(i - 1)) / 6.0f;
        curve[i] = {BezierCurve::ConnectionType::Linked, place(i), -handle, handle};
    }
    curve.UpdateCurveData();
}

void PathGoal::Describe(Type<PathGoal>& type) {
    type.Needs("game", &PathGoal::game);
    type.Needs("figure", &PathGoal::figure);
    type.Needs("joy", &PathGoal::joy);
}

void PathGoal::OnCreated() {
    // Has to be read before the first round moves the player, since Arrive returns it to this
    // place.
    start = game->Player->LocalPosition();
    game->OnitialScene([this] { Start(Arrive()); });
}

Routine PathGoal::Arrive() {
    joy->SetActive(true);
    Sounds().PlaySceneSound("11006拼图成功结算音效");
    figure->SetTrigger("happy");
    co_await StateLeft(figure, "开心");
    joy->SetActive(false);
    game->Player->SetLocalPosition(start);
    // Registered again for the next round, after the player has left the goal.
    game->OnitialScene([this] { Start(Arrive()); });
}

}  // namespace police
