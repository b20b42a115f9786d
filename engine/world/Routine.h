#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <string_view>

#include "world/Ref.h"

namespace engine {

// The points of a frame at which routines can resume. A routine is a function that can wait (see the class Routine below).
enum class Pass { Frame, FixedStep, EndOfFrame };

// The base of everything that a routine can wait for. Derive your own, for example to wait for the end of a sound.
class Wait {
public:
    virtual ~Wait() = default;
    virtual void Begin() {}                                // called when the routine starts to wait
    virtual bool Over() = 0;                               // called repeatedly until it returns true; then the routine resumes
    virtual Pass When() const { return Pass::Frame; }      // the point of the frame at which Over() is called
};

struct NextFrame : Wait {
    bool Over() override { return true; }
};
struct NextFixedStep : Wait {
    bool Over() override { return true; }
    Pass When() const override { return Pass::FixedStep; }
};
struct EndOfFrame : Wait {                                 // waits until the frame has been drawn
    bool Over() override { return true; }
    Pass When() const override { return Pass::EndOfFrame; }
};
// Lengths of time, in game time or real time (see Clocks.h), for routines and delayed calls. 0 or less: until the next frame.
// The same object can be awaited several times.
struct GameSeconds : Wait {
    explicit GameSeconds(double seconds) : seconds(seconds) {}
    void Begin() override;
    bool Over() override;
    double seconds, due = 0;
};
struct RealSeconds : Wait {
    explicit RealSeconds(double seconds) : seconds(seconds) {}
    void Begin() override;
    bool Over() override;
    double seconds, due = 0;
};
struct Until : Wait {
    explicit Until(std::function<bool()> holds) : holds(std::move(holds)) {}
    bool Over() override { return holds(); }
    std::function<bool()> holds;
};

// A coroutine: a method that can wait between its steps:
//
//     Routine Doorbell::Ring() {
//         co_await GameSeconds(pause);
//         door->SetTrigger("open");
//     }
//
// Calling the method only creates the routine; Start(Ring()) runs its first step at once. The method must belong to a
// component (or another Thing) and take its parameters by value, so that everything it uses still exists when it resumes. When
// that component is destroyed, the routine ends, also if another one runs it.
class Routine {
public:
    struct promise_type;

    Routine() = default;
    Routine(const Routine& other);
    Routine(Routine&& other) noexcept : frame(std::exchange(other.frame, nullptr)) {}
    Routine& operator=(Routine other) noexcept { std::swap(frame, other.frame); return *this; }
    ~Routine();

    explicit operator bool() const { return bool(frame); }
    bool operator==(const Routine& other) const { return frame == other.frame; }

    // Resumes the routine until its next wait, even if its last wait is not over. Returns false once the routine has ended.
    // Throws what the routine throws. Only for routines that were not started with Component::Start.
    bool Step();
    bool Done() const;       // true if the routine has ended, failed or been stopped, or is empty
    void Stop();             // the routine never resumes; a routine may stop itself
    Wait* Waiting() const;   // what the routine waits for; null before its first step and after its end

private:
    explicit Routine(promise_type& promise);
    void Release();

    std::coroutine_handle<promise_type> frame;
};

// Runs another routine and waits for its end. `co_await Ring()` uses this, and throws what the inner routine throws.
struct RoutineEnd : Wait {
    explicit RoutineEnd(Routine inner) : inner(std::move(inner)) {}
    void Begin() override;
    bool Over() override;
    Pass When() const override;
    Routine inner;
    std::exception_ptr error;
};

struct Routine::promise_type {
    template <class... Parameters> explicit promise_type(Thing& owner, const Parameters&...) : owner(&owner) {}
    Routine get_return_object() { return Routine(*this); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() { }
    void unhandled_exception() { error = std::current_exception(); }

    template <std::derived_from<Wait> W> struct Awaiter {
        W& wait;
        bool await_ready() { return false; }
        void await_suspend(std::coroutine_handle<promise_type> frame) { frame.promise().wait = &wait; }
        decltype(auto) await_resume() {
            if constexpr (requires { wait.Result(); }) return wait.Result();    // the value of the co_await
        }
    };
    template <class W> requires std::derived_from<std::remove_cvref_t<W>, Wait>
    auto await_transform(W&& wait) {
        wait.Begin();
        return Awaiter<std::remove_cvref_t<W>>{wait};
    }
    struct InnerAwaiter {
        RoutineEnd end;
        bool await_ready() { return false; }
        void await_suspend(std::coroutine_handle<promise_type> frame) { end.Begin(); frame.promise().wait = &end; }
        void await_resume() { if (end.error) std::rethrow_exception(end.error); }
    };
    InnerAwaiter await_transform(Routine inner) { return {RoutineEnd(std::move(inner))}; }

    Ref<Thing> owner;    // whose method it is
    int holders = 0;
    bool stepping = false, stopped = false;
    Wait* wait = nullptr;
    std::exception_ptr error;
};

// Runs the routines of all components. To start a routine in a component, use Component::Start.
class Routines {
public:
    // The routine ends when the component's object is hidden, or when the component is destroyed.
    void Start(Component& owner, Routine routine, std::string_view name = "");
    void StopAll(const Component& owner, std::string_view name = "");    // "": all routines of `owner`
    void Run(Pass pass);    // resumes the routines whose wait is over; called at each pass of a frame

    Routines();
    ~Routines();
    struct Running;

private:
    void Advance(Running& running);
    std::vector<std::unique_ptr<Running>> all;
};

extern Routines routines;

}  // namespace engine

namespace engine::detail {
template <class T> constexpr bool Outlives = !std::is_reference_v<T> && !std::is_same_v<T, std::string_view>;
}
template <class Owner, class... Parameters>
struct std::coroutine_traits<engine::Routine, Owner, Parameters...> {
    static_assert(std::is_lvalue_reference_v<Owner> && std::is_base_of_v<engine::Thing, std::remove_reference_t<Owner>>,
                  "a routine must be a method of a Thing, its owner");
    static_assert((engine::detail::Outlives<Parameters> && ...), "a routine must take its parameters by value");
    using promise_type = engine::Routine::promise_type;
};
template <> struct std::coroutine_traits<engine::Routine> {};    // a free function can't be a routine: compile error
