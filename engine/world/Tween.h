#pragma once

#include <functional>
#include <string>

#include "world/Delay.h"
#include "world/Object.h"

namespace engine {

enum class Ease { Linear, SineOut, QuadOut, CubicOut, BackOut, Soft };    // Soft: fastest after a third of the time
float Eased(Ease ease, float share);    // fraction of the change that is done when `share` (0 to 1) of the time has passed

// Changes a value over time. The functions below create a tween; set its options in the same statement:
//
//     MoveTo(door, {0, 2, 0}, 0.5f).With(Ease::BackOut).After(0.2f).OnComplete(this, [this] { Ring(); });
//
// If several tweens change the same value, the one that was created last wins. Tweens go on while their target is hidden, and
// end without callbacks when it is destroyed. A tween of 0 seconds sets the end value in one step and calls all callbacks. The
// default ease is Soft, but Linear for ShakeMove and ShakeTurn.
class Tween {
public:
    Tween& With(Ease ease);
    Tween& After(float seconds);                   // waits first, and reads the start value after that
    // `count`: number of runs; -1: for ever. `backAndForth`: every second run goes backwards.
    Tween& Loops(int count, bool backAndForth = false);
    Tween& InRealTime();
    Tween& Named(std::string name);                // StopTweens(name) stops this tween
    Tween& For(const Thing* subject);              // StopTweens(subject) stops this tween, even if its target is another object
    // The tween calls `call` when its first run begins (OnStart), after each change of the value (OnStep) or after its last run
    // (OnComplete), unless `owner` has been destroyed.
    Tween& OnStart(Thing* owner, std::function<void()> call);
    Tween& OnStep(Thing* owner, std::function<void()> call);
    Tween& OnComplete(Thing* owner, std::function<void()> call);
    CallId Id() const { return id; }
    void Stop(bool complete = false);              // keeps the current value; `complete`: sets the end value, calls OnComplete

    explicit Tween(CallId id = 0) : id(id) {}

private:
    CallId id;
};

Tween MoveTo(Ref<Object> object, Vec3 world, float seconds);
Tween MoveLocalTo(Ref<Object> object, Vec3 local, float seconds);
enum class Axis { X, Y, Z };
Tween MoveLocalTo(Ref<Object> object, Axis axis, float local, float seconds);    // does not change the other axes
Tween TurnLocalTo(Ref<Object> object, Vec3 euler, float seconds);    // turns the shorter way about each axis
// Swing the object by up to `local` along each axis, or by up to `degrees` about each axis, less and less, until it is back in
// its original position or rotation.
Tween ShakeMove(Ref<Object> object, Vec3 local, float seconds, int swings = 10);
Tween ShakeTurn(Ref<Object> object, Vec3 degrees, float seconds, int swings = 10);
Tween RotateTo(Ref<Object> object, Quat world, float seconds);
Tween Face(Ref<Object> object, Vec3 place, float seconds);    // turns the object towards `place`, without tilting it
Tween ScaleTo(Ref<Object> object, Vec3 local, float seconds);
// Change any other value. Destroying `target` ends the tween, so the value, and all that `get` and `set` use, must exist as
// long as `target`.
Tween TweenTo(Thing* target, float& value, float to, float seconds);
Tween TweenTo(Thing* target, std::function<float()> get, std::function<void(float)> set, float to, float seconds);
Tween TweenTo(Thing* target, std::function<Vec4()> get, std::function<void(Vec4)> set, Vec4 to, float seconds);

// Stop all tweens with a name (see Tween::Named), or all that change `subject` or were marked with Tween::For(subject).
// The values stay as they are; with `complete`, they get their end values and OnComplete is called.
void StopTweens(std::string_view name, bool complete = false);
void StopTweens(const Thing* subject, bool complete = false);

// Runs all tweens, once a frame.
class Tweens {
public:
    void Run();
    void Stop(CallId id, bool complete = false);

    struct Running;
    Running& Add(Thing* target);
    Running* Find(CallId id);
    template <class Which> void StopAll(bool complete, Which which);

    Tweens();
    ~Tweens();

private:
    void Finish(Running& tween);
    void Stop(Running& tween, bool complete);
    std::vector<std::unique_ptr<Running>> all;    // in the order of their ids
};

extern Tweens tweens;

}  // namespace engine
