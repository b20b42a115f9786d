#pragma once

#include "motion/Curve.h"
#include "parts/Singleton.h"

namespace police {

// Gradually changes a property of an object, such as its scale, from fromValue to toValue. Each subclass is for one property.
// A tween is set up in a scene file, or in code:
//
//     box->Add<ZRKTTweenScale>()->Init(Vec3(0), Vec3(1), 0.3f, 0, true);
//
// Runs in game time, also if ignoreTimeScale is true.
class ZRKTTweenBase : public Component {
public:
    enum class TweenerStyle { Once, Loop, PingPong };

    Ref<Object> targetTransform;                         // the object to change; null: the component's own object
    bool autoPlay = false;                               // true: starts when the scene opens
    bool useCurrentValueAsStartingValue = false;         // true: replaces fromValue by the property's value in the first frame
    // true: fromValue and toValue are offsets from the property's value in the first frame
    bool useRelativeValueBasedOnStartingValue = false;
    bool generateRandomCurveBasedOnFromAndTo = false;    // true: replaces the curves by random ones, so the value trembles
    Vec3 fromValue{0}, toValue{0};                       // only x counts if the property is one number
    Curve animationXCurve = Ramp(), animationYCurve = Ramp(), animationZCurve = Ramp();    // easing of x, y, z, from 0 to 1
    TweenerStyle style = TweenerStyle::Once;
    float startDelay = 0, duration = 1;
    bool ignoreTimeScale = true;                         // false: multiplies the value (not the speed) by the time scale
    Event<> tweenEndEvent;                               // raised at the end; never if style is Loop or PingPong

    void Play();                                         // starts at once, without startDelay
    void PlayReverse();                                  // from toValue to fromValue, without startDelay
    void PlayWithDelay();
    // The Init functions set fromValue, toValue, duration and startDelay. If autoPlay is true, they also start the tween.
    // InitWithEndEvent replaces everything that tweenEndEvent calls, also what a scene file has bound to it.
    // At the end of the tween, InitAutoDestroyGO destroys the object, and InitAutoDestroyComponent only this component.
    ZRKTTweenBase& Init(Vec3 start, Vec3 end, float time, float delay = 0, bool autoPlay = false);
    ZRKTTweenBase& InitWithEndEvent(Vec3 start, Vec3 end, float time, float delay, Thing* owner,
                                    std::function<void()> endEvent, bool autoPlay = false);
    ZRKTTweenBase& InitAutoDestroyGO(Vec3 start, Vec3 end, float time, float delay = 0, bool autoPlay = false);
    ZRKTTweenBase& InitAutoDestroyComponent(Vec3 start, Vec3 end, float time, float delay = 0, bool autoPlay = false);
    // Removes the actions that code has added to tweenEndEvent, and adds `action` unless it is null. `action` is called only
    // while `owner` exists (null: this tween).
    void SetTweenEndEvent(Thing* owner = nullptr, std::function<void()> action = nullptr);

    void PauseTweener() { isTweenerPlaying = false; }
    void ResumeTweener() { isTweenerPlaying = true; }
    // ResetTweener, SetToBeginning and SetToEndding set the time of the tween. The property follows in the next frame, if the
    // tween is playing.
    void ResetTweener() { accumulatedTime = 0; }
    void SetToBeginning() { accumulatedTime = startDelay; }
    void SetToEndding() { accumulatedTime = startDelay + duration; }
    void SetToPercentagePoint(float percent);            // jumps to this fraction of the duration, 0 to 1
    float GetCurrentPercentage() const;
    // Plays a paused tween for this number of frames. Only tweens of position, rotation and scale support this.
    void BurstTweenBasedOnFrames(int framesNum) { playingFramesNumber = framesNum; }
    void BurstTweenBasedOnTime(float time);              // plays for this number of seconds, then pauses

    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<ZRKTTweenBase>& type);

protected:
    virtual void PreStart() = 0;                         // reads the property, and calls Capture with its value
    virtual void UpdateTweener() = 0;                    // sets the property to currentValue
    virtual void PostCurrentValueCalculation() {}
    virtual bool BurstsByFrames() const { return false; }
    void Capture(Vec3 now);                              // stores the property's starting value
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

// Call in the Describe function of each tween.
template <class T> void DescribeTween(Type<T>& type) {
    type.template Base<ZRKTTweenBase>();
    type.FullName("ZRKT.Tween." + type.info.name);
}

}  // namespace police
