/*
 * Walks an object along a path over the ground, frame by frame. Go stores the path reversed, with
 * the next corner at the back and the destination in front, so that OnFrame can drop passed
 * corners cheaply. `stands` remembers where the agent left the object; if it is elsewhere in the
 * next frame, OnFrame plans again from there.
 */
#include "physics/NavAgent.h"

#include <algorithm>

#include "physics/NavArea.h"
#include "world/Clocks.h"
#include "world/Scene.h"

namespace engine {

void NavAgent::Go(Vec3 destination) {
    ground = GroundNow(radius, layers);
    stands = object->Position();
    path = ground->Path(stands, destination);
    std::reverse(path.begin(), path.end());
    path.pop_back();    // where it stands
}

void NavAgent::GoTo(std::string name) {
    if (Ref<Object> place = Find(name)) Go(place->Position());
}

float NavAgent::Remaining() const {
    Vec3 at = object->Position();
    float way = 0;
    // Runs from the back, the order of walking, and adds up the legs from the object to the
    // destination.
    for (size_t i = path.size(); i-- > 0; at = path[i]) way += glm::distance(at, path[i]);
    return way;
}

void NavAgent::Move(Vec3 way) {
    ground = GroundNow(radius, layers);
    object->SetPosition(ground->OnGround(ground->Path(object->Position(), object->Position() + way).back()));
}

void NavAgent::OnFrame() {
    if (path.empty() || stopped || Arrived()) return;
    if (!Same(object->Position(), stands)) Go(path.front());    // somebody else has moved it
    if (path.empty()) return;    // there is no ground at all
    Vec3 at = object->Position();
    float step = speed * clocks.frame;

    Vec3 ahead = Normalized(Vec3(path.back().x - at.x, 0, path.back().z - at.z));
    if (turning > 0 && ahead != Vec3(0)) {
        Quat heading = object->Rotation(), wanted = LookRotation(ahead);
        float angle = Angle(heading, wanted);
        if (angle > 0.01f) object->SetRotation(Slerp(heading, wanted, std::min(turning * clocks.frame / angle, 1.0f)));
        // Facing its way it keeps full speed, sideways half, and backwards a tenth, so that it
        // never stops entirely.
        step *= std::max((1 + glm::dot(object->Forward(), ahead)) / 2, 0.1f);    // slower until it faces its way
    }
    // Distance left over at a corner goes into the next leg: with a step of 0.5 and a corner 0.2
    // away, 0.3 remains. The destination itself is not dropped.
    while (step > 0) {
        float left = glm::distance(at, path.back());
        at = left > step ? Lerp(at, path.back(), step / left) : path.back();
        step -= left;
        if (step < 0 || path.size() == 1) break;
        path.pop_back();
    }
    object->SetPosition(ground->OnGround(at));
    // Read back after the move, since OnGround may have changed the position; otherwise the next
    // frame would plan again needlessly.
    stands = object->Position();
}

void NavAgent::OnDisabled() {
    path.clear();
    stopped = false;
}

void NavAgent::Describe(Type<NavAgent>& type) {
    type.Field("speed", &NavAgent::speed);
    type.Field("turning", &NavAgent::turning);
    type.Field("stopping", &NavAgent::stopping);
    type.Field("radius", &NavAgent::radius);
    type.Field("layers", &NavAgent::layers);
    type.Method<&NavAgent::GoTo>("GoTo");
}

}  // namespace engine
