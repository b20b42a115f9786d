/*
 * Lets the child choose a recording by dragging a knob along a bar. While held, the knob follows
 * the finger sideways; on release it hands its position to the bar, which rounds it to a place,
 * moves the knob there and has MonitorScreenControllerV2 switch the recording. The picture on the
 * knob runs its own countdown and moves as a hint when it ends. While the dog's recording is on,
 * the knob gets no shine on release and the picture gives no hint.
 */
#include "monitor/Timeline.h"

#include "monitor/Recordings.h"
#include "soundtrack/SoundManager.h"
#include "ui/Input.h"

namespace police::MonitorScene {
namespace {

using Bar = MonitorScreenPanelProgressBarController;
using Knob = MonitorScreenPanelProgressBarIndicatorController;
using Icon = MonitorScreenPanelProgressBarIndicatorIconController;

bool ShowsDog() { return MonitorScreenControllerV2::Instance()->currentAnimationIndex == DogClip; }

}  // namespace

// --- The timeline ---

void Bar::Describe(Type<Bar>& type) {
    type.FullName("MonitorScene.MonitorScreenPanelProgressBarController");
    type.Needs("startPoint", &Bar::startPoint);
    type.Needs("endPoint", &Bar::endPoint);
    type.Needs("monitorScreenPanel", &Bar::monitorScreenPanel);
    type.Needs("indicationArrowTweener", &Bar::indicationArrowTweener);
    type.Needs("indicationMask", &Bar::indicationMask);
    type.Field("currentScreenIndex", &Bar::currentScreenIndex);
}

void Bar::OnCreated() {
    Singleton::OnCreated();
    SwitchProgressBar(false);
    SwitchIndication(false);
}

// Slides from the panel's present position, so a switch in the middle of a slide continues from
// there. Hidden means 1.1 times this object's height below 0: a height of 200 gives -220.
void Bar::SwitchProgressBar(bool state) {
    const Vec2 now = monitorScreenPanel->object->Get<Rect>()->position;
    const float below = -1.1f * Get<Rect>()->Size().y;
    monitorScreenPanel->Init(Vec3(now, 0), {0, state ? 0 : below, 0}, 0.5f, 0, true);
    Knob::Instance()->object->SetActive(state);
}

// The first place has share 0 and the last has 1, so index 2 of five places gives 2 / 4 = 0.5, the
// middle.
void Bar::SetScreenAnimationIndex(int screenIndex, bool clearSound) {
    const float share = float(screenIndex) / float(checkPointCount - 1);
    Knob::Instance()->Get<Rect>()->position = glm::mix(startPoint->position, endPoint->position, share);
    // The knob has already moved at this point, so a release near the old place still snaps it
    // back. The recording doesn't start again then, and clearSound has no effect.
    if (std::exchange(currentScreenIndex, screenIndex) == screenIndex) return;
    MonitorScreenControllerV2::Instance()->SwitchScreenAnimation(screenIndex, clearSound);
}

void Bar::SetToClosestPoint(Vec2 currentAnchordPosition, bool clearSound) {
    const float step = glm::distance(startPoint->position, endPoint->position) / float(checkPointCount - 1);
    // Adding 0.5 before the cut to int rounds to the nearest place. With places 100 apart, a knob
    // 260 from the start gives 2.6 + 0.5 = 3.1, so index 3. The distance has no sign, so the
    // position must lie between the two end points.
    SetScreenAnimationIndex(int(glm::distance(startPoint->position, currentAnchordPosition) / step + 0.5f), clearSound);
    SwitchIndication(false);
}

void Bar::SwitchIndication(bool state) {
    if (state) indicationArrowTweener->Play();
    else indicationArrowTweener->PauseTweener();
    indicationArrowTweener->object->SetActive(state);
    indicationMask->SetActive(state);
}

// --- The knob ---

void Knob::Describe(Type<Knob>& type) {
    type.FullName("MonitorScene.MonitorScreenPanelProgressBarIndicatorController");
    type.Needs("buttonEffect", &Knob::buttonEffect);
}

void Knob::OnGrasp(const PointerEvent&) {
    object->SetLocalScale(Vec3(1.25f));
    buttonEffect->SetActive(false);
}

void Knob::OnCarry(const PointerEvent& event) {
    Vec2 finger;
    if (!object->Parent()->Get<Rect>()->ToLocal(event.position, finger)) return;
    Ref<Bar> bar = Bar::Instance();
    // Only x changes, so the knob stays on its line. startPoint must be left of endPoint, because
    // std::clamp needs its lower limit first.
    Get<Rect>()->position.x = std::clamp(finger.x, bar->startPoint->position.x, bar->endPoint->position.x);
}

void Knob::OnRelease(const PointerEvent&) {
    Bar::Instance()->SetToClosestPoint(Get<Rect>()->position, true);
    object->SetLocalScale(Vec3(1));
    // Asked after the switch above, so that the answer is about the recording just chosen.
    buttonEffect->SetActive(!ShowsDog());
}

// --- The picture on it ---

void Icon::Describe(Type<Icon>& type) {
    type.FullName("MonitorScene.MonitorScreenPanelProgressBarIndicatorIconController");
    type.Needs("scaleTweener", &Icon::scaleTweener);
    type.Needs("positionTweener", &Icon::positionTweener);
    type.Field("time", &Icon::time);
}

void Icon::OnCreated() {
    Singleton::OnCreated();
    // Without this the countdown would start at 0, and the hint would come in the second frame.
    countDown = time;
}

void Icon::OnFrame() {
    // A touch anywhere holds the countdown at its full length, so the wait begins when the finger
    // is lifted.
    if (input.Held()) countDown = time;
    else if (countDown < 0) PlayIndication();
    countDown -= clocks.frame;
}

void Icon::PlayIndication() {
    // Returns without a new countdown, which therefore stays below zero: if nobody touches the
    // screen, the hint comes as soon as another recording is on.
    if (ShowsDog()) return;
    scaleTweener->Play();
    positionTweener->Play();
    countDown = time;
    Sounds().PlaySceneSound("10036按钮抖动提示");
}

}  // namespace police::MonitorScene
