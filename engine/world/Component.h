#pragma once

#include "base/Type.h"
#include "world/Delay.h"
#include "world/Ref.h"
#include "world/Routine.h"

namespace engine {

class Object;

// What an object can do. Derive from it, describe the class for scene data, and override the hooks that it needs:
//
//   OnCreated     inside the call that adds it, or when a scene is loaded; waits while the object is hidden
//   OnEnabled     each time it becomes active
//   OnFirstFrame  once, before its first update
//   OnFixedStep   every clocks.step seconds of game time, before the updates
//   OnFrame       every frame
//   OnLateFrame   every frame, after all updates and animation
//   OnDisabled    each time it stops being active
//   OnDestroyed   once, if it was ever created
//
// A hook that fails is logged and ends there; the rest of the frame goes on.
class Component : public Thing {
public:
    virtual void OnCreated() {}
    virtual void OnEnabled() {}
    virtual void OnFirstFrame() {}
    virtual void OnFixedStep() {}
    virtual void OnFrame() {}
    virtual void OnLateFrame() {}
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}

    Object* object = nullptr;           // whose part it is; set before the first hook
    const TypeInfo& Info() const { return *info; }

    bool Enabled() const { return enabled; }         // its own switch
    void SetEnabled(bool on);
    bool IsActive() const { return active; }         // switched on, and the object shown

    template <class T> Ref<T> Get() const;           // of its object

    // The first step runs inside the call. The routine ends when the object is hidden or this component destroyed.
    Routine Start(Routine routine, std::string_view name = "") {
        routines.Start(*this, routine, name);
        return routine;
    }
    void StopRoutines(std::string_view name = "") { routines.StopAll(*this, name); }

    // Delayed calls end with this component and run on while it is hidden.
    template <class Span> CallId After(Span span, std::function<void()> call) {
        return delays.After(this, span, std::move(call));
    }
    template <class Span> CallId Every(Span period, std::function<void()> call) {
        return delays.Every(this, period, period, std::move(call));
    }

    static void Describe(Type<Component>& type);

private:
    friend class Object;
    friend class World;
    friend class Routines;
    friend class SceneReader;
    friend void Destroy(Component& component);
    void Reconsider();

    const TypeInfo* info = nullptr;
    bool enabled = true, active = false, created = false, begun = false, ended = false;
    bool destroyed = false;             // at the end of this frame
    Routines::Running* running = nullptr;    // the first of its routines
};

namespace detail {

enum Hook : unsigned { FixedStep = 1, Frame = 2, LateFrame = 4 };

// A class has a hook if it, or a base below Component, overrides it.
template <class T> constexpr unsigned HooksOf() {
    unsigned hooks = 0;
    if constexpr (!requires { requires std::same_as<decltype(&T::OnFixedStep), void (Component::*)()>; }) hooks |= FixedStep;
    if constexpr (!requires { requires std::same_as<decltype(&T::OnFrame), void (Component::*)()>; }) hooks |= Frame;
    if constexpr (!requires { requires std::same_as<decltype(&T::OnLateFrame), void (Component::*)()>; }) hooks |= LateFrame;
    return hooks;
}

}  // namespace detail

// Every component class is a Component without saying so.
template <std::derived_from<Component> T> void Complete(TypeInfo& info, T*) {
    if constexpr (!std::same_as<T, Component>) {
        bool based = false;
        for (const TypeInfo::Base& base : info.bases) based |= base.info->template Is<Component>();
        if (!based) Type<T>{info}.template Base<Component>();
    }
    info.hooks = detail::HooksOf<T>();
}

}  // namespace engine
