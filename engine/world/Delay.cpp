/*
 * Keeps calls that are to run later and makes them when Run finds them due, by game time or real
 * time. `all` holds the requests in the order of their ids; Run gathers the due ones in the heap
 * `due` and makes the most overdue call first. Cancelling just sets `over`, and the end of Run
 * deletes, so a call may cancel any request, even its own.
 */
#include "world/Delay.h"

#include <algorithm>

#include "world/Clocks.h"
#include "world/Event.h"
#include "world/Object.h"
#include "world/Tween.h"

namespace engine {

Delays delays;

// Held by pointer, so its address stays the same when a call adds to `all` during Run.
struct Delays::Waiting {
    CallId id;
    Ref<Thing> owner;
    std::function<void()> call;
    double due;
    double period;      // below 0: once
    bool real;
    uint64_t since;     // the frame of the request: the first call comes in a later one
    std::string method;
    bool over = false;
};

// Defined here, because destroying the vector needs the complete Waiting type.
Delays::Delays() = default;
Delays::~Delays() = default;

// The ids rise from 1, so appending in Add keeps `all` sorted.
CallId NextCallId() {
    static CallId last = 0;
    return ++last;
}

CallId Delays::Add(Thing* owner, bool real, double first, double period, std::function<void()> call,
                   std::string method) {
    double now = real ? clocks.real : clocks.game;
    CallId id = NextCallId();
    all.push_back(std::make_unique<Waiting>(Waiting{id, owner, std::move(call), now + std::max(first, 0.0), period, real,
                                                    clocks.frames, std::move(method)}));
    return id;
}

CallId Delays::After(Thing* owner, GameSeconds span, std::function<void()> call) {
    return Add(owner, false, span.seconds, -1, std::move(call));
}
CallId Delays::After(Thing* owner, RealSeconds span, std::function<void()> call) {
    return Add(owner, true, span.seconds, -1, std::move(call));
}
// A period of 0 means one call in each Run; a negative one would mean a single call.
CallId Delays::Every(Thing* owner, GameSeconds first, GameSeconds period, std::function<void()> call) {
    return Add(owner, false, first.seconds, std::max(period.seconds, 0.0), std::move(call));
}
CallId Delays::Every(Thing* owner, RealSeconds first, RealSeconds period, std::function<void()> call) {
    return Add(owner, true, first.seconds, std::max(period.seconds, 0.0), std::move(call));
}

CallId Delays::Invoke(Component* target, const std::string& method, GameSeconds first, GameSeconds period) {
    // The method is looked up by name at each call. The cast gives the start of the whole object,
    // whatever its class.
    auto call = [target, method] { CallByName(target->Info(), dynamic_cast<void*>(target), method); };
    return Add(target, false, first.seconds, period.seconds > 0 ? period.seconds : -1, call, method);
}

// Calls from After and Every have no method name, so they stay even if `method` is empty.
void Delays::CancelInvoke(const Component* target, std::string_view method) {
    for (const auto& waiting : all)
        if (!waiting->method.empty() && waiting->owner.Get() == target && (method.empty() || waiting->method == method))
            waiting->over = true;
}

bool Delays::IsInvoking(const Component* target, std::string_view method) const {
    return std::any_of(all.begin(), all.end(), [&](const auto& waiting) {
        return !waiting->over && !waiting->method.empty() && waiting->owner.Get() == target &&
               (method.empty() || waiting->method == method);
    });
}

// The binary search relies on the order of the ids. An id that isn't found goes to the tweens.
void Delays::Cancel(CallId id) {
    auto waiting = std::lower_bound(all.begin(), all.end(), id, [](const auto& w, CallId wanted) { return w->id < wanted; });
    if (waiting != all.end() && (*waiting)->id == id) (*waiting)->over = true;
    else tweens.Stop(id);
}

void Delays::Run() {
    auto late = [](const Waiting& waiting) { return (waiting.real ? clocks.real : clocks.game) - waiting.due; };
    // Serves the heap as "less than", so the most overdue is on top, and of equals the one with
    // the lower id.
    auto isLater = [&](const Waiting* a, const Waiting* b) {
        double difference = late(*a) - late(*b);
        return difference != 0 ? difference < 0 : a->id > b->id;
    };
    due.clear();
    for (const auto& waiting : all) {
        // Rounding may leave a call just short of its time, so a microsecond is forgiven.
        if (waiting->owner.IsMissing()) waiting->over = true;
        else if (!waiting->over && waiting->since < clocks.frames && late(*waiting) >= -1e-6) due.push_back(waiting.get());
    }
    std::make_heap(due.begin(), due.end(), isLater);
    while (!due.empty()) {    // a call may cancel any, and add others for the next frame
        std::pop_heap(due.begin(), due.end(), isLater);
        Waiting& next = *due.back();
        if (next.over || next.owner.IsMissing() || late(next) < -1e-6) {    // or a pause has just taken back this frame's time
            due.pop_back();
            continue;
        }
        // The next time counts from the due time, not from now, so lateness doesn't add up. With a
        // period of 0.1 and the clock at 0.25, a call due at 0.1 comes again for 0.2 and then
        // waits for 0.3.
        if (next.period < 0) next.over = true;
        else next.due += next.period;
        if (next.period > 0 && late(next) >= -1e-6) std::push_heap(due.begin(), due.end(), isLater);    // again in this frame
        else due.pop_back();
        try {
            next.call();
        } catch (const std::exception& exception) {
            ReportFault(next.owner.Get(), "a delayed call", exception);
        }
    }
    std::erase_if(all, [](const auto& waiting) { return waiting->over; });
}

}  // namespace engine
