#include "world/Routine.h"

#include <algorithm>

#include "base/Log.h"
#include "world/Clocks.h"
#include "world/Event.h"
#include "world/Object.h"

namespace engine {

Routines routines;

void GameSeconds::Begin() { due = clocks.game + seconds; }
bool GameSeconds::Over() { return clocks.game >= due - 1e-6; }
void RealSeconds::Begin() { due = clocks.real + seconds; }
bool RealSeconds::Over() { return clocks.real >= due - 1e-6; }

// --- One routine ---

Routine::Routine(promise_type& promise) : frame(std::coroutine_handle<promise_type>::from_promise(promise)) {
    promise.holders = 1;
}

Routine::Routine(const Routine& other) : frame(other.frame) {
    if (frame) frame.promise().holders++;
}

Routine::~Routine() { Release(); }

void Routine::Release() {
    if (frame && --frame.promise().holders == 0) frame.destroy();
    frame = nullptr;
}

bool Routine::Step() {
    if (Done()) return false;
    Routine held = *this;    // keeps the frame until this step is over
    promise_type& promise = frame.promise();
    if (promise.stepping) throw InvalidOperationException("a routine cannot run inside its own step");
    promise.stepping = true;
    promise.wait = nullptr;
    held.frame.resume();
    promise.stepping = false;
    if (promise.error) std::rethrow_exception(std::exchange(promise.error, nullptr));
    return !held.Done();
}

bool Routine::Done() const {
    if (!frame) return true;
    const promise_type& promise = frame.promise();
    return promise.stopped || promise.owner.IsMissing() || (!promise.stepping && frame.done());
}

void Routine::Stop() {
    if (frame) frame.promise().stopped = true;
}

Wait* Routine::Waiting() const { return Done() ? nullptr : frame.promise().wait; }

// --- A routine inside another ---

void RoutineEnd::Begin() {
    try {
        inner.Step();
    } catch (...) {
        error = std::current_exception();
    }
}

bool RoutineEnd::Over() {
    if (inner.Done()) return true;
    try {
        if (Wait* wait = inner.Waiting(); wait && !wait->Over()) return false;
    } catch (...) {
        error = std::current_exception();
        inner.Stop();
        return true;
    }
    Begin();
    return inner.Done();
}

Pass RoutineEnd::When() const {
    Wait* wait = inner.Waiting();
    return wait ? wait->When() : Pass::Frame;
}

// --- All that run ---

struct Routines::Running {
    Routine routine;
    Ref<Component> owner;
    std::string name;
    uint64_t since;    // the frame in which it began to wait
    Running* next;     // of the same owner
};

Routines::Routines() = default;
Routines::~Routines() = default;

void Routines::Start(Component& owner, Routine routine, std::string_view name) {
    if (!owner.object->IsActive() || owner.ended) {
        engineLog.Warning("a routine of " + owner.Info().name + " was not started: " + owner.object->name + " is hidden");
        routine.Stop();    // nobody waits for its end in vain
        return;
    }
    all.push_back(std::make_unique<Running>(Running{routine, &owner, std::string(name), clocks.frames, owner.running}));
    owner.running = all.back().get();
    Advance(*all.back());
}

void Routines::Advance(Running& running) {
    Routine routine = running.routine;
    Ref<Component> owner = running.owner;
    running.since = clocks.frames;
    try {
        routine.Step();
    } catch (const std::exception& exception) {
        routine.Stop();
        ReportFault(owner.Get(), "a routine", exception);
    }
}

void Routines::StopAll(const Component& owner, std::string_view name) {
    for (Running* running = owner.running; running; running = running->next)
        if (name.empty() || running->name == name) running->routine.Stop();
}

void Routines::Run(Pass pass) {
    bool someEnded = false;    // otherwise there is nothing to remove
    for (size_t i = 0; i < all.size(); i++) {    // routines that start meanwhile are added at the end
        Running& running = *all[i];
        Wait* wait = running.routine.Waiting();
        if (!wait) {
            someEnded = true;
            continue;
        }
        if (running.owner.IsMissing()) {
            running.routine.Stop();
            continue;
        }
        if (wait->When() != pass || (pass == Pass::Frame && running.since == clocks.frames)) continue;
        try {
            if (!wait->Over()) continue;
        } catch (const std::exception& exception) {
            running.routine.Stop();
            ReportFault(running.owner.Get(), "a routine's wait", exception);
            continue;
        }
        if (!running.routine.Done()) Advance(running);
    }
    if (!someEnded) return;
    std::erase_if(all, [](const auto& running) {
        if (!running->routine.Done()) return false;
        if (running->owner) {
            Running** link = &running->owner->running;
            while (*link != running.get()) link = &(*link)->next;
            *link = running->next;
        }
        return true;
    });
}

}  // namespace engine
