/*
 * Moves the city's camera and fades buildings that get in its way. Timed flights take position,
 * angles and field of view to a marked view, while the opening flight is a routine whose last step
 * is ControlMap::KaiChangEnd(). That call sets ControlMap::mapState to Idle, and from then on the
 * follow code pulls the camera after its target in each frame. The same stage lets the ray test
 * look for a building in front of the car. Flights don't check the stage; outside Idle, the follow
 * code gives way to them.
 */
#include "citymap/CameraMap.h"

#include <algorithm>
#include <cmath>

#include "citymap/ControlMap.h"
#include "memory/CaseState.h"
#include "soundtrack/SoundManager.h"
#include "view/Glow.h"
#include "world/Tween.h"

namespace police {

void CameraMap::Describe(Type<CameraMap>& type) {
    type.Needs("endCamera", &CameraMap::endCamera);
    type.Needs("shaowCaseType", &CameraMap::shaowCaseType);
}

void CameraMap::OnFirstFrame() {
    CaseType now = ControlMap::Instance()->caseType();
    if (now == CaseType::Rob || now == CaseType::LostWay) Get<Glow>()->SetEnabled(true);
}

void CameraMap::MoveTo(Ref<Camera> target, float time, Then complete, float delay) {
    if (ControlMap::Instance()->caseType() == CaseType::LostWay) MoveToScene(target, time, std::move(complete), delay);
    else MoveToScenes(target, time, std::move(complete), delay);
}

void CameraMap::MoveToScenes(Ref<Camera> target, float time, Then complete, float delay) {
    Fly(*target, time, std::move(complete), delay);
    TurnLocalTo(object, target->object->Euler(), time).After(delay);
}

void CameraMap::MoveToScene(Ref<Camera> target, float time, Then complete, float delay) {
    constexpr float Roofs = 8, Steeper = 0.2f;    // metres; a fraction of the camera's turn
    const Quat start = object->Rotation(), end = target->object->Rotation();
    Fly(*target, time, std::move(complete), delay);
    Tween turn = RotateTo(object, end, time).After(delay);
    // The height is read once, when the flight is ordered, so a delay can't change the choice.
    if (object->Position().y < Roofs) return;
    // On its way down, the camera looks at the street, not over the roofs.
    turn.OnStep(this, [=, this] {
        const float whole = Angle(start, end), left = Angle(object->Rotation(), end);
        // With equal start and end rotations both angles are 0, and returning here avoids a
        // division by zero.
        if (left >= whole) return;
        // Zero at both ends of the turn and highest half-way. For a turn of 60 degrees with 30
        // left: 0.2 * 4 * 30 * (1 - 0.5) = 12 degrees further down.
        const float down = Steeper * 4 * left * (1 - left / whole);
        object->SetRotation(LookRotation(object->Forward()) * AngleAxis(down, {1, 0, 0}));
    });
}

// Only the movement carries `complete`. The zoom, and the turn that the callers add, run beside it
// with the same time and delay.
void CameraMap::Fly(const Camera& target, float time, Then complete, float delay) {
    engine::MoveTo(object, target.object->Position(), time).After(delay).OnComplete(this, std::move(complete));
    Ref<Camera> main = Camera::Main();
    TweenTo(main.Get(), main->fieldOfView, target.fieldOfView, time).After(delay);
}

void CameraMap::MoveToSceneDelay(Ref<Camera> target, float time, Then complete, float delay) {
    MoveToScenes(target, time, [this, complete = std::move(complete), delay] {
        if (complete) After(RealSeconds(delay), complete);
    });
}

// `time` includes the first second, so it must be greater than 1: with 3, the second flight lasts
// 2 seconds.
void CameraMap::MoveTo(Ref<Camera> target, Ref<Camera> target1, float time, Then complete, float delay) {
    MoveToScenes(target, 1);
    After(GameSeconds(1), [=, this] { MoveToScenes(target1, time - 1, complete, delay); });
}

void CameraMap::MoveToPlayScene(Ref<Camera> target, Ref<Camera> target1, float time, float delayTime, Then midComplete,
                                Then complete, float delay) {
    MoveToScenes(target, time / 2, std::move(midComplete));
    // With time 4, delayTime 1 and delay 0.5, the camera arrives at second 2, this timer fires at
    // 3, and the second flight lasts from 3.5 to 5.5.
    After(GameSeconds(delayTime + time / 2), [=, this] { MoveToScenes(target1, time / 2, complete, delay); });
}

// Both callbacks hang on timers, not on the end of a flight. With time 4 and delayTime 1, the
// second flight begins at second 2, midComplete runs at 4 and `complete` at 5.
void CameraMap::MoveToPlay(Ref<Camera> target, Ref<Camera> target1, float time, float delayTime, Then midComplete,
                           Then complete) {
    MoveTo(target, time / 2);
    After(GameSeconds(time / 2), [=, this] { MoveTo(target1, time / 2); });
    if (midComplete) After(GameSeconds(time), std::move(midComplete));
    if (complete) After(GameSeconds(time + delayTime), std::move(complete));
}

void CameraMap::KaiChang() { Start(ShowCase()); }

Routine CameraMap::ShowCase() {
    Ref<ControlMap> map = ControlMap::Instance();
    MoveTo(endCamera, 2, nullptr, 1);
    // Covers the delay of one second and the flight of two. Soar() starts from wherever the camera
    // is, so that flight must be over first.
    co_await GameSeconds(3);
    map->ShowCase();
    co_await GameSeconds(Rest);
    // The case's number is the index, so the list must follow the order of CaseType; at() throws
    // if the case has no view.
    co_await Soar(shaowCaseType.at(size_t(map->caseType())));
    co_await GameSeconds(Sounds().PlayVoice("06001")->Length());
    co_await Soar(endCamera);
    map->KaiChangEnd();
}

Routine CameraMap::Soar(Ref<Camera> target) {
    constexpr float Higher = 8, Steeper = 8, Wider = 0.6f;    // half-way: metres, degrees, fraction of the field of view
    Ref<Camera> main = Camera::Main();
    const Vec3 place = object->Position();
    const Quat turn = object->Rotation();
    const float width = main->fieldOfView, zoom = target->fieldOfView / width;
    for (float time = 0; time < 1;) {
        co_await NextFrame();
        // Cut off at 1, so the last step has share 1 and rise 0 and ends exactly on the view,
        // however long the frame was.
        time = std::min(time + clocks.frame, 1.0f);
        const float share = time * time * (3 - 2 * time), rise = 4 * share * (1 - share);
        // The narrower the view, the slower it moves on: the town passes at an even speed.
        const float zoomed = std::pow(zoom, share), way = zoom == 1 ? share : (zoomed - 1) / (zoom - 1);
        // From a field of view of 60 to one of 15, zoom is 0.25. At share 0.5, zoomed is 0.5 and
        // way is 0.5 / 0.75, about 0.67: two thirds of the distance pass while the view is still
        // wide.
        object->SetPosition(Lerp(place, target->object->Position(), way) + Vec3(0, Higher * rise, 0));
        object->SetRotation(Slerp(turn, target->object->Rotation(), way) * AngleAxis(Steeper * rise, {1, 0, 0}));
        main->fieldOfView = width * zoomed * (1 + Wider * rise);
    }
}

// --- Following the car ---

void CameraFollowMap::Describe(Type<CameraFollowMap>& type) {
    type.Needs("Target", &CameraFollowMap::Target);
    type.Field("positionVector3", &CameraFollowMap::positionVector3);
}

void CameraFollowMap::OnLateFrame() {
    if (ControlMap::mapState == MapState::Idle) {
        interval = 0.3f;
        Vec3 forward = Target->Position() + positionVector3 + Target->Forward() * 0.1f;
        object->SetPosition(SmoothDamp(object->Position(), forward, velocity, interval, clocks.frame));
    } else {    // comes to rest, unless a camera flight has begun
        // The decay depends on time, not on the number of frames: a tenth of a second leaves about
        // 37 percent of the speed. A position other than the stored one means that something else
        // moved the camera, so the speed is dropped.
        velocity *= object->Position() == place ? std::exp(-10 * clocks.frame) : 0;
        object->SetPosition(object->Position() + velocity * clocks.frame);
    }
    place = object->Position();
}

// --- Transparent buildings ---

void CameraRayHideMap::Describe(Type<CameraRayHideMap>& type) {
    type.Field("m_isHideBlock", &CameraRayHideMap::m_isHideBlock);
    type.Needs("centerTarget", &CameraRayHideMap::centerTarget);
}

void CameraRayHideMap::OnFrame() {
    if (m_isHideBlock || ControlMap::mapState != MapState::Idle) return;
    Vec3 eye = object->Position();
    RayHit hit;
    if (!Raycast({eye, Normalized(centerTarget->Position() - eye)}, hit)) return;
    Object& met = *hit.collider->object;
    bool isBuilding = met.tag.find("building") != std::string::npos;
    if (isBuilding && render && render->object->name == met.name) return;
    // `render` is the only record of what is faded, so the old building must become opaque before
    // the next line replaces it.
    if (render) render->OwnMaterial().colour.a = 1;
    render = isBuilding ? met.GetBelow<MeshRenderer>() : nullptr;
    if (render) render->OwnMaterial().colour.a = 0.3f;
}

}  // namespace police
