#pragma once

#include <functional>

#include "world/Routine.h"

namespace engine {

// The number of a delayed call or of a tween (see Tween.h). Delays::Cancel() stops both kinds. 0 stands for no call.
using CallId = uint64_t;

// Calls functions after a delay. After() calls once. Every() calls after the time `first`, and then again after each `period`.
// Destroying the owner cancels its calls, hiding it doesn't; without an owner (null) no call is made. A delay of 0 seconds
// lasts until the next frame. In components, use Component::After and Component::Every instead.
class Delays {
public:
    CallId After(Thing* owner, GameSeconds span, std::function<void()> call);
    CallId After(Thing* owner, RealSeconds span, std::function<void()> call);
    CallId Every(Thing* owner, GameSeconds first, GameSeconds period, std::function<void()> call);
    CallId Every(Thing* owner, RealSeconds first, RealSeconds period, std::function<void()> call);

    // Invoke() calls a method by its name: after `first`, then every `period`; a period of 0 means only once. A method that
    // does not exist is logged as a fault at the time of the call. CancelInvoke() cancels these calls. IsInvoking() returns
    // true if any are still to come. Without `method`, CancelInvoke() and IsInvoking() apply to all methods of `target`.
    CallId Invoke(Component* target, const std::string& method, GameSeconds first, GameSeconds period = GameSeconds(0));
    void CancelInvoke(const Component* target, std::string_view method = "");
    bool IsInvoking(const Component* target, std::string_view method = "") const;

    void Cancel(CallId id);
    void Run();    // makes the calls that are due; called once a frame

    Delays();
    ~Delays();

private:
    struct Waiting;
    CallId Add(Thing* owner, bool real, double first, double period, std::function<void()> call, std::string method = "");
    std::vector<std::unique_ptr<Waiting>> all;    // in the order of their ids
    std::vector<Waiting*> due;                    // the calls of this frame, as a heap
};

CallId NextCallId();

extern Delays delays;

}  // namespace engine
