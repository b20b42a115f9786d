#include "figures/Gait.h"

#include "world/Clocks.h"

namespace police {

constexpr float HalfTurn = 0.2f;                  // seconds
constexpr float StepPerDegree = 0.002f;           // metres that the feet walk per degree of a turn on the spot
constexpr float FastestWalk = 10;                 // metres a second; a faster figure was placed elsewhere
constexpr float Slowest = 0.3f, Fastest = 2.5f;   // times the clip's own speed

float Swing::Follow(const Object& object, float seconds, bool isSoft) {
    const Vec3 looked = glm::inverse(object.Rotation()) * std::exchange(ahead, object.Forward());
    if (isSoft) behind.x = DeltaAngle(0, behind.x + Degrees(std::atan2(looked.x, looked.z)));
    behind = SmoothDamp(behind, Vec3(0), speed, seconds, clocks.frame);
    if (glm::length(behind) + glm::length(speed) < 0.01f) behind = speed = Vec3(0);
    return behind.x;
}

void Gait::OnFirstFrame() {
    animator = Get<Animator>();
    body = object->Child("figure");
    if (body) posed = shown = body->LocalRotation();
}

void Gait::OnLateFrame() {
    if (!animator || clocks.frame <= 0) return;
    const float pace = animator->Pace(), size = std::max(glm::length(Vec3(object->Matrix()[1])), 0.01f);
    const Vec3 way = object->Position() - std::exchange(place, object->Position());
    const float speed = glm::length(way) / size / clocks.frame;
    const bool walked = std::exchange(walks, pace > 0);
    const float behind = swing.Follow(*object, HalfTurn, walks && speed < FastestWalk);

    const float direction = swing.Speed() == 0 && glm::dot(way, object->Forward()) < 0 ? -1 : 1;    // -1: walks backwards
    if (walks) animator->speed = direction * std::clamp((speed + StepPerDegree * swing.Speed()) / pace, Slowest, Fastest);
    else if (walked) animator->speed = 1;

    if (!body) return;
    if (body->LocalRotation() != shown) posed = body->LocalRotation();    // not every clip sets it
    shown = AngleAxis(behind, {0, 1, 0}) * posed;
    if (body->LocalRotation() != shown) body->SetLocalRotation(shown);
}

}  // namespace police
