#pragma once

#include "motion/Curve.h"
#include "parts/Singleton.h"

namespace police {

// Changes one property of an object from one value to another, along curves. Set up in the scene or started by code:
//
//     box->Add<ZRKTTweenScale>()->Init(Vec3(0), Vec3(1), 0.3f, 0, true);
//
// Runs in game time.
class ZRKTTweenBase : public Component {
public:
    enum class TweenerStyle { Once, Loop, PingPong };

    Ref<Object> targetTransform;                         // missing: its own object
    bool autoPlay = false;
    bool useCurrentValueAsStartingValue = false;         // fromValue is the property's value at the start
    bool useRelativeValueBasedOnStartingValue = false;   // both values are relative to the one at the start
    bool generateRandomCurveBasedOnFromAndTo = false;    // trembles: random curves for each run
    Vec3 fromValue{0}, toValue{0};                       // x, if the property is one number
    Curve animationXCurve = Ramp(), animationYCurve = Ramp(), animationZCurve = Ramp();    // progress over time, each 0 to 1
    TweenerStyle style = TweenerStyle::Once;
    float startDelay = 0, duration = 1;
    bool ignoreTimeScale = true;                         // false: multiplies the value (not the speed) by the time scale
    Event<> tweenEndEvent;                               // raised after a Once run, in either direction

    void Play();                                         // at once, without the delay
    void PlayReverse();
    void PlayWithDelay();
    ZRKTTweenBase& Init(Vec3 start, Vec3 end, float time, float delay = 0, bool autoPlay = false);
    ZRKTTweenBase& InitWithEndEvent(Vec3 start, Vec3 end, float time, float delay, Thing* owner,
                                    std::function<void()> endEvent, bool autoPlay = false);
    ZRKTTweenBase& InitAutoDestroyGO(Vec3 start, Vec3 end, float time, float delay = 0, bool autoPlay = false);
    ZRKTTweenBase& InitAutoDestroyComponent(Vec3 start, Vec3 end, float time, float delay = 0, bool autoPlay = false);
    void SetTweenEndEvent(Thing* owner = nullptr, std::function<void()> action = nullptr);    // replaces all others

    void PauseTweener() { isTweenerPlaying = false; }
    void ResumeTweener() { isTweenerPlaying = true; }
    void ResetTweener() { accumulatedTime = 0; }
    void SetToBeginning() { accumulatedTime = startDelay; }
    void SetToEndding() { accumulatedTime = startDelay + duration; }
    void SetToPercentagePoint(float percent);            // also applies the value
    float GetCurrentPercentage() const;
    void BurstTweenBasedOnFrames(int framesNum) { playingFramesNumber = framesNum; }    // while paused; transforms only
    void BurstTweenBasedOnTime(float time);              // plays for this time, then pauses

    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<ZRKTTweenBase>& type);

protected:
    virtual void PreStart() = 0;                         // passes the property's value to Capture
    virtual void UpdateTweener() = 0;                    // sets the property to currentValue
    virtual void PostCurrentValueCalculation() {}
    virtual bool BurstsByFrames() const { return false; }
    void Capture(Vec3 now);
    float GetValueBasedOnAnimationCurve(const Curve& curve, float from, float to) const;
    static Curve Ramp() { return Curve::Linear(0, 0, 1, 1); }

    Vec3 startingValue{0}, currentValue{0};
    bool isTweenerPlaying = false;

private:
    void Init();
    void Begin(bool reverse, float clock);
    void Advance();    // sets the property to its value at accumulatedTime

    float accumulatedTime = 0;
    bool isPlayingReverse = false, isCurrentAnimationBackwards = false;
    int playingFramesNumber = 0;
    CallId burst = 0;
};

}  // namespace police
