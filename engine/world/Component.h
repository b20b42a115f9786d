#pragma once

#include "base/Type.h"
#include "world/Delay.h"
#include "world/Ref.h"
#include "world/Routine.h"

namespace engine {

class Object;

// A part of an object that gives it behaviour or data. Derive a class, describe it for scene data, and override these hooks:
//
//   OnCreated     when it is added or its scene is loaded; if the object is hidden, when it is first shown
//   OnEnabled     each time it becomes active
//   OnFirstFrame  once, before its first update
//   OnFixedStep   every clocks.step seconds of game time, before the updates
//   OnFrame       every frame
//   OnLateFrame   every frame, after all updates and animation
//   OnDisabled    each time it stops being active
//   OnDestroyed   once, if it was ever created
//
// If a hook throws, the exception is logged and the frame goes on.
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

    Object* object = nullptr;           // that it belongs to; set before the first hook
    const TypeInfo& Info() const { return *info; }

    bool Enabled() const { return enabled; }         // its own switch
    void SetEnabled(bool on);
    bool IsActive() const { return active; }         // enabled, and its object is active

    template <class T> Ref<T> Get() const;           // another component of its object

    // Runs the first step at once. The routine ends when the object is hidden or this component destroyed.
    Routine Start(Routine routine, std::string_view name = "") {
        routines.Start(*this, routine, name);
        return routine;
    }
    void StopRoutines(std::string_view name = "") { routines.StopAll(*this, name); }

    // Delayed calls end when this component is destroyed, and go on while it is hidden.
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
    void UpdateActive();

    const TypeInfo* info = nullptr;
    bool enabled = true, active = false, created = false, begun = false, ended = false;
    bool destroyed = false;             // takes effect at the end of the frame
    Routines::Running* running = nullptr;    // the first of its routines
};

namespace detail {

enum Hook : unsigned { FixedStep = 1, Frame = 2, LateFrame = 4 };

// Returns the hooks that T or one of its bases overrides.
template <class T> constexpr unsigned HooksOf() {
    unsigned hooks = 0;
    if constexpr (!requires { requires std::same_as<decltype(&T::OnFixedStep), void (Component::*)()>; }) hooks |= FixedStep;
    if constexpr (!requires { requires std::same_as<decltype(&T::OnFrame), void (Component::*)()>; }) hooks |= Frame;
    if constexpr (!requires { requires std::same_as<decltype(&T::OnLateFrame), void (Component::*)()>; }) hooks |= LateFrame;
    return hooks;
}

}  // namespace detail

// Adds Component to the bases of each component class, so that its Describe need not.
template <std::derived_from<Component> T> void Complete(TypeInfo& info, T*) {
    if constexpr (!std::same_as<T, Component>) {
        bool based = false;
        for (const TypeInfo::Base& base : info.bases) based |= base.info->template Is<Component>();
        if (!based) Type<T>{info}.template Base<Component>();
    }
    info.hooks = detail::HooksOf<T>();
}

}  // namespace engine
