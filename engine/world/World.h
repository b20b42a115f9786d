#pragma once

#include <functional>
#include <vector>

#include "world/Clocks.h"
#include "world/Event.h"
#include "world/Scene.h"

namespace engine {

// The points of a frame at which other rooms of the engine do their work. The order of a whole frame:
//
//   Input (native messages, pointer events) · new scenes · first-frame hooks · each fixed step: FixedStep, its hooks
//   and routines, Contacts · update hooks · routines, delayed calls, tweens · Animate · late hooks · BeforeRender ·
//   Render · end-of-frame routines · destruction · Sound
enum class Moment { Input, FixedStep, Contacts, Animate, BeforeRender, Render, Sound };

// The frame loop, which calls all hooks.
class World {
public:
    // Runs one frame of that many seconds of real time.
    void Frame(float seconds);

    void At(Moment moment, std::function<void()> part);

    // Events of the phone.
    Event<bool> onPause;      // true: into the background
    Event<bool> onFocus;
    Event<> onQuit;
    void Quit() { quitting = true; }
    bool Quitting() const { return quitting; }

    // For dialogs that the phone shows over the game: until `with` is destroyed, only its own hooks run.
    void Cover(Object& with) { covers.push_back(&with); }
    Object* CoveredBy();      // the newest one; null if nothing covers the game

    // Unloads all scenes at the program's end; objects that are kept across scenes come last.
    void Close();
    bool Closing() const { return closing; }    // destruction hooks must not create services again

private:
    struct HookList;
    friend class Object;
    friend class Component;
    friend class Scenes;
    friend void Destroy(Component&);

    void Enter(std::vector<Component*>& entering);    // creation and enabling, in class order
    void End(Component& component);
    void Call(Component& component, void (Component::*hook)(), const char* name);
    void RunGame();
    void RunHooks(HookList& list, void (Component::*hook)(), const char* name, const Object* within = nullptr);
    void RunFirstFrames();
    void Unload(Scene& scene);
    void Run(Moment moment);
    void ChangeScenes();
    void EndObjects();

    std::vector<std::function<void()>> parts[7];
    // The components with one kind of hook, in class order. Those created while the hooks run wait in `entering`.
    struct HookList {
        std::vector<Component*> all, entering;
    };
    HookList fixedSteps, frames, lateFrames;
    std::vector<Component*> beginning;     // before their first frame
    std::vector<Object*> endingObjects;
    std::vector<Component*> endingComponents;
    std::vector<Ref<Object>> covers;
    double stepsOwed = 0;                  // game seconds without a fixed step yet
    bool quitting = false, closing = false;
};

extern World world;

}  // namespace engine
