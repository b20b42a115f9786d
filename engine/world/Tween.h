#pragma once

#include <functional>
#include <string>

#include "world/Delay.h"
#include "world/Object.h"

namespace engine {

enum class Ease { Linear, SineOut, QuadOut, CubicOut, BackOut, Soft };    // Soft: begins and ends at rest, and is quick to begin
float Eased(Ease ease, float share);

// A value on its way to another. Made by the functions below and set up in the same breath:
//
//     MoveTo(door, {0, 2, 0}, 0.5f).With(Ease::BackOut).After(0.2f).OnComplete(this, [this] { Ring(); });
//
// Tweens of one value run side by side in the order of their creation; the last one writes last. They run on while their
// target is hidden and end silently with it. 0 seconds are a cut that still completes. Common ease: Soft, of sizes QuadOut.
class Tween {
public:
    Tween& With(Ease ease);
    Tween& After(float seconds);                   // the start value is read when this is over
    Tween& Loops(int count, bool backAndForth = false);    // -1: for ever
    Tween& InRealTime();
    Tween& Named(std::string name);                // to be stopped by StopTweens(name)
    Tween& For(const Thing* subject);              // to be stopped by StopTweens(subject)
    Tween& OnStart(Thing* owner, std::function<void()> call);
    Tween& OnStep(Thing* owner, std::function<void()> call);
    Tween& OnComplete(Thing* owner, std::function<void()> call);
    CallId Id() const { return id; }
    void Stop(bool complete = false);              // leaves the value where it is, or brings it to its end

    explicit Tween(CallId id = 0) : id(id) {}

private:
    CallId id;
};

Tween MoveTo(Ref<Object> object, Vec3 world, float seconds);
Tween MoveLocalTo(Ref<Object> object, Vec3 local, float seconds);
enum class Axis { X, Y, Z };
Tween MoveLocalTo(Ref<Object> object, Axis axis, float local, float seconds);    // leaves the other two to others
Tween TurnLocalTo(Ref<Object> object, Vec3 euler, float seconds);    // each angle the short way
Tween ShakeTurn(Ref<Object> object, Vec3 degrees, float seconds, int swings = 10);    // dies away, and leaves it as it was
Tween RotateTo(Ref<Object> object, Quat world, float seconds);
Tween ScaleTo(Ref<Object> object, Vec3 local, float seconds);
// Any other value. The target owns it, or what get and set reach.
Tween TweenTo(Thing* target, float& value, float to, float seconds);
Tween TweenTo(Thing* target, std::function<float()> get, std::function<void(float)> set, float to, float seconds);
Tween TweenTo(Thing* target, std::function<Vec4()> get, std::function<void(Vec4)> set, Vec4 to, float seconds);

void StopTweens(std::string_view name, bool complete = false);
void StopTweens(const Thing* subject, bool complete = false);

// Keeps all tweens; the frame loop runs it.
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
