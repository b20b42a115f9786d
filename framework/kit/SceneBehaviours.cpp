/*
 * Frame-driven helpers for scenes: a particle effect that switches its object off, a transform
 * lock, a fit to the canvas and a timed hint. Their public calls mainly set flags, times or stored
 * values, and the frame handlers act on these later. Describe gives the canvas fit order 9998 and
 * the lock 10000, so the lock has the last word within a frame.
 */
#include "kit/SceneBehaviours.h"

#include "ui/Canvas.h"
#include "world/Clocks.h"

namespace quillo {

// --- SmartParticleFx ---

void SmartParticleFx::Describe(Type<SmartParticleFx>& type) {
    type.Field("AutoHide", &SmartParticleFx::AutoHide);
    type.Method<&SmartParticleFx::Play>("Play");
    type.Method<&SmartParticleFx::Hide>("Hide");
}

void SmartParticleFx::Play() {
    object->SetActive(true);
    _par->Play();
}

void SmartParticleFx::Hide() {
    if (!_par->IsPlaying()) return;
    _par->Stop();
    _isHiding = true;
}

void SmartParticleFx::OnFrame() {
    // IsAlive decides here rather than IsPlaying, because particles outlive the emission that
    // Hide() stops.
    if (!(_isHiding || AutoHide) || _par->IsAlive()) return;
    _isHiding = false;
    object->SetActive(false);
}

// --- AnimationLock ---

void AnimationLock::Describe(Type<AnimationLock>& type) {
    type.Order(10000);    // runs last in each frame
    type.Field("_lockPosition", &AnimationLock::_lockPosition);
    type.Field("_lockRotation", &AnimationLock::_lockRotation);
}

void AnimationLock::OnFirstFrame() {
    _position = object->Position();
    _rotation = object->Rotation();
}

void AnimationLock::SetLockPosition(bool on) {
    // Only a change from off to on stores the position, so a repeated call with true keeps the old
    // one.
    if (!std::exchange(_lockPosition, on) && on) _position = object->Position();
}

void AnimationLock::SetLockRotation(bool on) {
    if (!std::exchange(_lockRotation, on) && on) _rotation = object->Rotation();
}

void AnimationLock::Hold() {
    if (_lockRotation) object->SetRotation(_rotation);
    if (_lockPosition) object->SetPosition(_position);
}

// --- UIScreenBoundary ---

void UIScreenBoundary::Describe(Type<UIScreenBoundary>& type) {
    type.Order(9998);
    type.Requires<Rect>();
}

void UIScreenBoundary::Fit() {
    Ref<Canvas> canvas = object->GetAbove<Canvas>();
    Vec2 size = canvas->Size();
    // The exchange stores the new size while it compares, so the layout is redone only when the
    // canvas changes size.
    if (std::exchange(cachedSize, size) == size) return;
    bool isWide = screen.width > 2 * screen.height;
    Ref<Rect> rect = Get<Rect>();
    // On a wide screen both anchors sit on the centre line and the size sets the width: a canvas
    // 1000 high gives 2000. Otherwise the anchors span the full width and a size of 0 adds
    // nothing.
    rect->anchorMin = {isWide ? 0.5f : 0, 0};
    rect->anchorMax = {isWide ? 0.5f : 1, 1};
    rect->size = {isWide ? 2 * size.y : 0, 0};
    canvas->Arrange();    // updates its children at once
}

// --- Reminder ---

void Reminder::Describe(Type<Reminder>& type) {
    type.Needs("targetObj", &Reminder::targetObj);
    type.Field("InitDelay", &Reminder::InitDelay);
    type.Field("ActivateDelay", &Reminder::ActivateDelay);
    type.Method<&Reminder::StartReminder>("StartReminder");
    type.Method<&Reminder::StopReminder>("StopReminder");
    type.Method<&Reminder::Suppress>("Suppress");
}

void Reminder::StartReminder() {
    _started = true;
    _currentTime = InitDelay + 0.001f;    // 0 would mean that the hint is shown already
}

void Reminder::StopReminder() {
    _started = false;
    targetObj->SetActive(false);
}

void Reminder::Suppress() {
    targetObj->SetActive(false);
    _currentTime = ActivateDelay;
}

void Reminder::OnFrame() {
    // Once the hint is out the time stays at or below 0, so the hint is activated once and not
    // again in each frame.
    if (!_started || _currentTime <= 0) return;
    _currentTime -= clocks.frame;
    if (_currentTime <= 0) targetObj->SetActive(true);
}

}  // namespace quillo
