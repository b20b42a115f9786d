#pragma once

#include "base/Type.h"
#include "world/Delay.h"
#include "world/Ref.h"
#include "world/Routine.h"

namespace engine {

class Object;

// A part of an object that gives it behaviour or data. Derive a class, list its fields in a Describe function (see Type.h),
// and override any of these hooks:
//
//   OnCreated     once, when the component is added or its scene begins; for a hidden object, when the object is first shown
//   OnEnabled     each time the component becomes active
//   OnFirstFrame  once, before the component's first OnFrame
//   OnFixedStep   every clocks.step seconds of game time, before the OnFrame hooks
//   OnFrame       every frame
//   OnLateFrame   every frame, after all OnFrame hooks and animation
//   OnDisabled    each time the component stops being active
//   OnDestroyed   once, when the component is destroyed; not if OnCreated was never called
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

    Object* object = nullptr;           // the object that has this component; set before the first hook
    const TypeInfo& Info() const { return *info; }

    bool Enabled() const { return enabled; }         // as set by SetEnabled, even if the object is hidden
    void SetEnabled(bool on);
    bool IsActive() const { return active; }         // true if the component is enabled and its object is active

    template <class T> Ref<T> Get() const;           // the first T on the same object; null if not found

    // Starts a routine: a function that can wait between its steps (see Routine.h). The first step runs at once. The routine
    // ends early if the object is hidden or this component is destroyed. StopRoutines() ends the routines that this component
    // started under `name`, or all of its routines if `name` is "".
    Routine Start(Routine routine, std::string_view name = "") {
        routines.Start(*this, routine, name);
        return routine;
    }
    void StopRoutines(std::string_view name = "") { routines.StopAll(*this, name); }

    // After() calls a function once after a time, Every() again and again: After(GameSeconds(2), [this] { Ring(); }).
    // Destroying the component cancels the calls, hiding its object doesn't.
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
    bool destroyed = false;             // Destroy was called: the component is deleted at the end of the frame
    Routines::Running* running = nullptr;    // list of this component's routines
};

namespace detail {

enum Hook : unsigned { FixedStep = 1, Frame = 2, LateFrame = 4 };

// Returns the frame hooks that T or one of its bases overrides, as a sum of Hook values.
template <class T> constexpr unsigned HooksOf() {
    unsigned hooks = 0;
    if constexpr (!requires { requires std::same_as<decltype(&T::OnFixedStep), void (Component::*)()>; }) hooks |= FixedStep;
    if constexpr (!requires { requires std::same_as<decltype(&T::OnFrame), void (Component::*)()>; }) hooks |= Frame;
    if constexpr (!requires { requires std::same_as<decltype(&T::OnLateFrame), void (Component::*)()>; }) hooks |= LateFrame;
    return hooks;
}

}  // namespace detail

// Called after the Describe function of a component class. Adds Component to the class's bases, unless Describe has done so.
template <std::derived_from<Component> T> void Complete(TypeInfo& info, T*) {
    if constexpr (!std::same_as<T, Component>) {
        bool based = false;
        for (const TypeInfo::Base& base : info.bases) based |= base.info->template Is<Component>();
        if (!based) Type<T>{info}.template Base<Component>();
    }
    info.hooks = detail::HooksOf<T>();
}

}  // namespace engine
