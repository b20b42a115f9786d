#pragma once

#include <functional>

#include "world/Routine.h"

namespace engine {

// Identifies a delayed call or a tween, to cancel it. 0: none.
using CallId = uint64_t;

// Runs delayed calls in the order in which they are due. A call ends when its owner is destroyed, and goes on while the owner
// is hidden. Components use their own After and Every. 0 seconds: the next frame.
class Delays {
public:
    CallId After(Thing* owner, GameSeconds span, std::function<void()> call);
    CallId After(Thing* owner, RealSeconds span, std::function<void()> call);
    CallId Every(Thing* owner, GameSeconds first, GameSeconds period, std::function<void()> call);
    CallId Every(Thing* owner, RealSeconds first, RealSeconds period, std::function<void()> call);

    // Call a method by its name. Without a name, CancelInvoke and IsInvoking mean all such calls of the target.
    CallId Invoke(Component* target, const std::string& method, GameSeconds first, GameSeconds period = GameSeconds(0));
    void CancelInvoke(const Component* target, std::string_view method = "");
    bool IsInvoking(const Component* target, std::string_view method = "") const;

    void Cancel(CallId id);
    void Run();    // once a frame

    Delays();
    ~Delays();

private:
    struct Waiting;
    CallId Add(Thing* owner, bool real, double first, double period, std::function<void()> call, std::string method = "");
    std::vector<std::unique_ptr<Waiting>> all;    // in the order of their ids
    std::vector<Waiting*> due;                    // in this frame, as a heap
};

CallId NextCallId();

extern Delays delays;

}  // namespace engine
