#include "parts/ZRKTTweenBase.h"

namespace police {
namespace {

Curve Trembling() {
    constexpr int Slices = 10;
    Curve curve;
    for (int k = 0; k <= Slices; k++) curve.Add(float(k) / Slices, chance.Value());
    return curve;
}

}  // namespace

void ZRKTTweenBase::Describe(Type<ZRKTTweenBase>& type) {
    type.FullName("ZRKT.Tween.ZRKTTweenBase");
    type.Field("targetTransform", &ZRKTTweenBase::targetTransform);
    type.Field("autoPlay", &ZRKTTweenBase::autoPlay);
    type.Field("useCurrentValueAsStartingValue", &ZRKTTweenBase::useCurrentValueAsStartingValue);
    type.Field("useRelativeValueBasedOnStartingValue", &ZRKTTweenBase::useRelativeValueBasedOnStartingValue);
    type.Field("generateRandomCurveBasedOnFromAndTo", &ZRKTTweenBase::generateRandomCurveBasedOnFromAndTo);
    type.Field("fromValue", &ZRKTTweenBase::fromValue);
    type.Field("toValue", &ZRKTTweenBase::toValue);
    type.Field("animationXCurve", &ZRKTTweenBase::animationXCurve);
    type.Field("animationYCurve", &ZRKTTweenBase::animationYCurve);
    type.Field("animationZCurve", &ZRKTTweenBase::animationZCurve);
    type.Field("style", &ZRKTTweenBase::style);
    type.Field("startDelay", &ZRKTTweenBase::startDelay);
    type.Field("duration", &ZRKTTweenBase::duration);
    type.Field("ignoreTimeScale", &ZRKTTweenBase::ignoreTimeScale);
    type.Field("tweenEndEvent", &ZRKTTweenBase::tweenEndEvent);
    type.Method<&ZRKTTweenBase::Play>("Play");
    type.Method<&ZRKTTweenBase::PlayReverse>("PlayReverse");
    type.Method<&ZRKTTweenBase::PlayWithDelay>("PlayWithDelay");
    type.Method<&ZRKTTweenBase::PauseTweener>("PauseTweener");
    type.Method<&ZRKTTweenBase::ResumeTweener>("ResumeTweener");
}

void ZRKTTweenBase::OnCreated() {
    if (!targetTransform) targetTransform = object;
}

void ZRKTTweenBase::OnFirstFrame() {
    PreStart();
    Init();
    if (autoPlay) isTweenerPlaying = true;
}

void ZRKTTweenBase::Capture(Vec3 now) {
    startingValue = now;
    if (useCurrentValueAsStartingValue) fromValue = now;
}

void ZRKTTweenBase::OnFrame() {
    if (!isTweenerPlaying && !(BurstsByFrames() && playingFramesNumber >= 1)) return;
    if (!isTweenerPlaying) playingFramesNumber--;
    accumulatedTime += clocks.frame;
    Advance();
}

void ZRKTTweenBase::Advance() {
    if (accumulatedTime < startDelay) return;
    if (accumulatedTime > startDelay + duration) {
        accumulatedTime -= duration;
        if (style == TweenerStyle::PingPong) isCurrentAnimationBackwards = !isCurrentAnimationBackwards;
        if (style == TweenerStyle::Once) {
            SetToEndding();
            isTweenerPlaying = false;
            tweenEndEvent.Raise();    // may start it again
        }
    }
    currentValue = {GetValueBasedOnAnimationCurve(animationXCurve, fromValue.x, toValue.x),
                    GetValueBasedOnAnimationCurve(animationYCurve, fromValue.y, toValue.y),
                    GetValueBasedOnAnimationCurve(animationZCurve, fromValue.z, toValue.z)};
    if (useRelativeValueBasedOnStartingValue) currentValue += startingValue;
    if (!ignoreTimeScale) currentValue *= clocks.scale;
    PostCurrentValueCalculation();
    if (accumulatedTime > startDelay || duration <= 0) UpdateTweener();
}

float ZRKTTweenBase::GetValueBasedOnAnimationCurve(const Curve& curve, float from, float to) const {
    float share = duration > 0 ? (accumulatedTime - startDelay) / duration : 1;
    if (isCurrentAnimationBackwards != isPlayingReverse) share = 1 - share;
    return from + curve.At(share) * (to - from);
}

void ZRKTTweenBase::Init() {
    accumulatedTime = 0;
    if (generateRandomCurveBasedOnFromAndTo)
        for (Curve* curve : {&animationXCurve, &animationYCurve, &animationZCurve}) *curve = Trembling();
}

void ZRKTTweenBase::Begin(bool reverse, float clock) {
    Init();
    accumulatedTime = clock;
    isPlayingReverse = reverse;
    isCurrentAnimationBackwards = false;
    isTweenerPlaying = true;
}

void ZRKTTweenBase::Play() { Begin(false, startDelay); }
void ZRKTTweenBase::PlayReverse() { Begin(true, startDelay); }
void ZRKTTweenBase::PlayWithDelay() { Begin(false, 0); }

ZRKTTweenBase& ZRKTTweenBase::Init(Vec3 start, Vec3 end, float time, float delay, bool autoPlay) {
    fromValue = start;
    toValue = end;
    duration = time;
    startDelay = delay;
    if (autoPlay) PlayWithDelay();
    else Init();
    return *this;
}

ZRKTTweenBase& ZRKTTweenBase::InitWithEndEvent(Vec3 start, Vec3 end, float time, float delay, Thing* owner,
                                               std::function<void()> endEvent, bool autoPlay) {
    tweenEndEvent.calls.clear();
    SetTweenEndEvent(owner, std::move(endEvent));
    return Init(start, end, time, delay, autoPlay);
}

ZRKTTweenBase& ZRKTTweenBase::InitAutoDestroyGO(Vec3 start, Vec3 end, float time, float delay, bool autoPlay) {
    tweenEndEvent.Add(this, [this] {
        object->SetActive(false);
        object->Destroy();
    });
    return Init(start, end, time, delay, autoPlay);
}

ZRKTTweenBase& ZRKTTweenBase::InitAutoDestroyComponent(Vec3 start, Vec3 end, float time, float delay, bool autoPlay) {
    tweenEndEvent.Add(this, [this] { Destroy(*this); });
    return Init(start, end, time, delay, autoPlay);
}

void ZRKTTweenBase::SetTweenEndEvent(Thing* owner, std::function<void()> action) {
    tweenEndEvent.Clear();
    if (action) tweenEndEvent.Add(owner ? owner : this, std::move(action));
}

void ZRKTTweenBase::SetToPercentagePoint(float percent) {
    accumulatedTime = startDelay + Clamp01(percent) * duration;
    Advance();
}

float ZRKTTweenBase::GetCurrentPercentage() const {
    return duration > 0 ? Clamp01((accumulatedTime - startDelay) / duration) : 1;
}

void ZRKTTweenBase::BurstTweenBasedOnTime(float time) {
    delays.Cancel(burst);
    isTweenerPlaying = true;
    burst = After(GameSeconds(time), [this] { isTweenerPlaying = false; });
}

}  // namespace police
