/*
 * Plays a crate's fall as one routine: a short slide sideways, a drop that speeds up, then the
 * callback and the crate's removal.
 */
#include "lostway/BlockDrop.h"

#include "physics/Physics.h"
#include "view/Renderers.h"
#include "world/Tween.h"

namespace police {

Routine BlockDrop::Fall() {
    // Otherwise the ray below could hit the crate itself.
    if (Ref<Collider> own = Get<Collider>()) own->SetEnabled(false);
    const Vec3 edge = object->Position() + Vec3(0.3f, 0, 0);
    MoveTo(object, edge, 0.2f);
    co_await GameSeconds(0.2);

    RayHit ground;
    float height = 100;
    // Subtracts the part below the crate's origin: with the origin at 3, the underside at 2.5 and
    // the ground at 0, it falls 2.5. If the ray hits nothing, 100 remains.
    if (Raycast({edge, {0, -1, 0}}, ground)) height = ground.distance - (edge.y - Get<MeshRenderer>()->Bounds().low.y);
    // 4.9 is half of gravity's 9.8. A fall of 2.5 ends after about 0.7 seconds; the crate then
    // lies there until 2.3 seconds are over.
    for (float time = 0; time < 2.3f; time += clocks.frame) {
        object->SetPosition(edge - Vec3(0, std::min(4.9f * time * time, height), 0));
        co_await NextFrame();
    }
    if (m_callBack) m_callBack();
    object->Destroy();
}

}  // namespace police
