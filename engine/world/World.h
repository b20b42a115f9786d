#pragma once

#include <functional>
#include <vector>

#include "world/Clocks.h"
#include "world/Event.h"
#include "world/Scene.h"

namespace engine {

// The moments of a frame at which other rooms of the engine do their part. The whole order:
//
//   Input (native messages, pointer events) · scenes come in · first-frame hooks · each fixed step: FixedStep, its hooks
//   and routines, Contacts · update hooks · routines, delayed calls, tweens · Animate · late hooks · BeforeRender ·
//   Render · end-of-frame routines · destruction · Sound
enum class Moment { Input, FixedStep, Contacts, Animate, BeforeRender, Render, Sound };

// The frame loop, and the keeper of all hooks.
class World {
public:
    // Runs one frame that stands for so many seconds of real time.
    void Frame(float seconds);

    void At(Moment moment, std::function<void()> part);

    // The phone's own events.
    Event<bool> onPause;      // true: into the background
    Event<bool> onFocus;
    Event<> onQuit;
    void Quit() { quitting = true; }
    bool Quitting() const { return quitting; }

    // The phone shows something of its own over the game. Until that is gone it alone lives, and all else stands still.
    void Cover(Object& with) { covers.push_back(&with); }
    Object* CoveredBy();      // the last one; null: nothing lies over the game

    // Ends all scenes, persistent objects last: the program's end.
    void Close();
    bool Closing() const { return closing; }    // destruction hooks must not bring services back

private:
    struct HookList;
    friend class Object;
    friend class Component;
    friend class Scenes;
    friend void Destroy(Component&);

    void Enter(std::vector<Component*>& entering);    // creation and enabling, in class order
    void End(Component& component);
    void Call(Component& component, void (Component::*hook)(), const char* name);
    void GoOn();
    void RunHooks(HookList& list, void (Component::*hook)(), const char* name, const Object* within = nullptr);
    void RunFirstFrames();
    void Unload(Scene& scene);
    void Run(Moment moment);
    void ChangeScenes();
    void EndObjects();

    std::vector<std::function<void()>> parts[7];
    // Components with one kind of hook, in class order. What is created while the hooks run waits for the next pass.
    struct HookList {
        std::vector<Component*> all, entering;
    };
    HookList fixedSteps, frames, lateFrames;
    std::vector<Component*> beginning;     // wait for their first frame
    std::vector<Object*> endingObjects;
    std::vector<Component*> endingComponents;
    std::vector<Ref<Object>> covers;
    double stepsOwed = 0;
    bool quitting = false, closing = false;
};

extern World world;

}  // namespace engine
