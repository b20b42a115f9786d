#pragma once

#include <functional>
#include <vector>

#include "world/Clocks.h"
#include "world/Event.h"
#include "world/Scene.h"

namespace engine {

// The points of a frame at which World::At can call other parts of the engine. The order of a whole frame:
//
//   Input (native messages, pointer events) · new scenes · OnFirstFrame hooks · each fixed step: FixedStep, OnFixedStep hooks,
//   routines that wait for NextFixedStep, Contacts · OnFrame hooks · routines, delayed calls, tweens · Animate ·
//   OnLateFrame hooks · BeforeRender · Render · routines that wait for EndOfFrame · destruction of objects · Sound
enum class Moment { Input, FixedStep, Contacts, Animate, BeforeRender, Render, Sound };

// The frame loop. Calls the hooks of all components (see Component).
class World {
public:
    // Runs one frame. `seconds` is the real time since the last frame.
    void Frame(float seconds);

    // Calls `part` at this moment of every frame.
    void At(Moment moment, std::function<void()> part);

    // Events of the phone.
    Event<bool> onPause;      // true: the game goes to the background; false: it returns
    Event<bool> onFocus;      // true: the game's window gets the focus; false: the window loses the focus
    Event<> onQuit;
    void Quit() { quitting = true; }
    bool Quitting() const { return quitting; }

    // Call this with the object of a dialog that the phone shows over the game. Until that object is destroyed, the game stands
    // still: only the OnFrame hooks of the object and of its descendants run.
    void Cover(Object& with) { covers.push_back(&with); }
    Object* CoveredBy();      // the newest object given to Cover; null if nothing covers the game

    // Unloads all scenes at the program's end; objects that are kept across scenes come last.
    void Close();
    bool Closing() const { return closing; }    // true once Close has begun: singletons must not be created again then

private:
    struct HookList;
    friend class Object;
    friend class Component;
    friend class Scenes;
    friend void Destroy(Component&);

    void Enter(std::vector<Component*>& entering);    // calls OnCreated and OnEnabled, sorted by TypeInfo::order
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
    // The components that override one hook, sorted by TypeInfo::order. New ones wait in `entering` until the hook's next run.
    struct HookList {
        std::vector<Component*> all, entering;
    };
    HookList fixedSteps, frames, lateFrames;
    std::vector<Component*> beginning;     // components whose OnFirstFrame is still to be called
    std::vector<Object*> endingObjects;
    std::vector<Component*> endingComponents;
    std::vector<Ref<Object>> covers;
    double stepsOwed = 0;                  // game seconds for which no fixed step has run yet
    bool quitting = false, closing = false;
};

extern World world;

}  // namespace engine
