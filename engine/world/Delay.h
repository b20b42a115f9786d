#pragma once

#include <functional>

#include "world/Routine.h"

namespace engine {

// Names a delayed call or a tween, so that it can be cancelled. 0 is none.
using CallId = uint64_t;

// Calls that come later, in the order in which they are due. Each has an owner, dies silently with it, and runs on while
// it is hidden; Component::After and Component::Every are the usual way to them. 0 seconds: the next frame.
class Delays {
public:
    CallId After(Thing* owner, GameSeconds span, std::function<void()> call);
    CallId After(Thing* owner, RealSeconds span, std::function<void()> call);
    CallId Every(Thing* owner, GameSeconds first, GameSeconds period, std::function<void()> call);
    CallId Every(Thing* owner, RealSeconds first, RealSeconds period, std::function<void()> call);

    // Calls of a method by its name, as old scene code asks for them.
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
    std::vector<Waiting*> due;                    // in this frame; the next one last
};

CallId NextCallId();

extern Delays delays;

}  // namespace engine
