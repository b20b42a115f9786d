/*
 * Moves characters through a recording along paths made of child objects. The path moves its
 * keyPoint at a steady rate in a routine, and the character chases that point frame by frame,
 * which rounds off the corners. Init must have read the points before a character is told to
 * follow. The two run separately: the path reports its end through endAction, while the character
 * goes on following keyPoint until StopRunning.
 */
#include "monitor/Walkers.h"

#include "monitor/Timeline.h"

namespace police::MonitorScene {

// --- The path ---

void DogPathController::Describe(Type<DogPathController>& type) {
    type.FullName("MonitorScene.DogPathController");
    type.Needs("keyPoint", &DogPathController::keyPoint);
}

// Collects P0, P1 and so on up to the first missing number, so a gap in the names ends the path.
// At least two points are needed. Each stretch gets the same share of the time, however long it
// is: five points lie at 0, 0.25, 0.5, 0.75 and 1.
void DogPathController::Init() {
    std::vector<Ref<Object>> points;
    while (Ref<Object> point = object->Child("P" + std::to_string(points.size()))) points.push_back(point);
    path0.Reset();
    for (size_t i = 0; i < points.size(); i++) path0.AddKeyFrame(points[i]->Position(), float(i) / float(points.size() - 1));
    keyPoint->SetPosition(GetPathPosition(0));
}

void DogPathController::StartPath(float duration, std::function<void()> action) {
    // Ends a run that is still going, so two runs can't move keyPoint at once. The endAction of
    // the earlier run is then not called.
    StopRoutines();
    endAction = std::move(action);
    isPaused = false;
    isRunning = true;
    Start(Run(duration));
}

Routine DogPathController::Run(float duration) {
    co_await NextFrame();
    // A pause adds 0 to the time but keeps the loop alive, so keyPoint stays in place and resumes
    // from there.
    for (float time = 0; time <= duration; time += isPaused ? 0 : clocks.frame) {
        currentProgress = time / duration;
        keyPoint->SetPosition(GetPathPosition(currentProgress));
        co_await NextFrame();
    }
    // The frames seldom add up to exactly `duration`, so the last step is made here to reach the
    // end point.
    keyPoint->SetPosition(GetPathPosition(1));
    // Cleared before endAction, so that IsRunning() is already false when the action asks.
    isRunning = false;
    DebugBuild::Log("path ended");
    if (endAction) endAction();
}

// --- The character ---

void DogController::Describe(Type<DogController>& type) {
    type.FullName("MonitorScene.DogController");
    type.Requires<Animator>();
    type.Field("currentPath", &DogController::currentPath);
    type.Field("dogToothBone", &DogController::dogToothBone);
    type.Field("indicationEffect", &DogController::indicationEffect);
    type.Field("indicationBoxCollider", &DogController::indicationBoxCollider);
    type.Field("isindicationClicked", &DogController::isindicationClicked);
}

void DogController::OnCreated() {
    SwitchLostArtifactEffect(false);
    SwitchIndicationEffect(false);
}

void DogController::SetLostArtifact(Ref<Object> go, Vec3 localPosition, Vec3 localRotation, Vec3 localScale) {
    go->SetParent(dogToothBone.Get());
    go->SetLocalPlace(localPosition, FromEuler(localRotation), localScale);
}

void DogController::SwitchLostArtifactEffect(bool state) {
    if (Ref<Object> effect = dogToothBone ? dogToothBone->Child("Effect") : nullptr) effect->SetActive(state);
}

void DogController::SwitchIndicationEffect(bool state) {
    if (!indicationEffect) return;
    indicationEffect->object->SetActive(state);
    if (state) indicationEffect->Play();
    indicationBoxCollider->SetEnabled(state);
    // Also true after OnCreated has switched the effect off, so true means "not waiting for a tap"
    // rather than "was tapped". Without an effect the flag isn't touched.
    isindicationClicked = !state;
}

void DogController::OnPointerDown(const PointerEvent&) {
    if (!indicationEffect) return;
    SwitchIndicationEffect(false);
    MonitorScreenPanelProgressBarController::Instance()->SwitchProgressBar(false);
}

// A given path is kept and serves later calls that pass null. With no path at all, endAction is
// not called.
void DogController::StartFollowingCurrentPath(float duration, Ref<DogPathController> path,
                                              std::function<void()> endAction) {
    if (path) currentPath = path;
    if (!currentPath) return DebugBuild::LogError("Missing path!");
    currentPath->StartPath(duration, std::move(endAction));
    canFollow = true;
}

// Only the character stops. The path runs on to its end and still calls its endAction.
void DogController::StopRunning() {
    Get<Animator>()->SetTrigger("StopRunning");
    canFollow = false;
}

void DogController::OnFrame() {
    if (!canFollow) return;
    const Vec3 before = object->LocalPosition();
    // Covers a tenth of the remaining distance in each frame: from 10 units away it moves 1, then
    // 0.9. The character trails behind keyPoint and slows down as it comes near.
    object->SetPosition(Lerp(object->Position(), currentPath->keyPoint->Position(), 0.1f));
    const Vec3 way = object->LocalPosition() - before;
    // Turns the character to where it has just moved: 0 degrees along +z, 90 along +x. Height
    // doesn't count. Very small steps keep the old heading, since their direction would make the
    // character twitch.
    if (glm::length(Vec2(way.x, way.z)) > 0.001f) object->SetLocalEuler({0, Degrees(std::atan2(way.x, way.z)), 0});
}

}  // namespace police::MonitorScene
