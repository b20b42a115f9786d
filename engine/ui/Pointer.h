#pragma once

#include <vector>

#include "physics/Physics.h"
#include "ui/Input.h"
#include "view/Roster.h"
#include "world/Event.h"

namespace engine {

// What a pointer event tells.
struct PointerEvent {
    int id = 0;                          // the finger
    Vec2 position{0};                    // pixels
    Vec2 delta{0};                       // since the last event; the first of a drag covers all the way since the press
    Vec2 pressedAt{0};
    Ref<Object> object;                  // whose listeners hear it
    RayHit hit;                          // for things in space: what is under the finger now
    bool dragging = false;               // has moved further than the threshold since the press
};

// Events of fingers on UI and on colliders alike. The front-most thing under the finger counts, UI before space, and of
// it the nearest ancestor that has a listener. Up and drag go to the thing that was pressed, wherever the finger is;
// a click is down and up on the same one. Each finger has a press of its own. Small children's taps slip: until a finger
// has gone a sixteenth of the screen's height, it is where it came down.
struct PointerListener {
    virtual ~PointerListener() = default;
    virtual void OnPointerEnter(const PointerEvent&) {}
    virtual void OnPointerExit(const PointerEvent&) {}
    virtual void OnPointerDown(const PointerEvent&) {}
    virtual void OnPointerUp(const PointerEvent&) {}
    virtual void OnPointerClick(const PointerEvent&) {}
    virtual void OnDragStart(const PointerEvent&) {}
    virtual void OnDrag(const PointerEvent&) {}
    virtual void OnDragEnd(const PointerEvent&) {}
    virtual void OnSelect(const PointerEvent&) {}           // pressed, and was not the last thing pressed before
    virtual void OnUpdateSelected(const PointerEvent&) {}   // in every frame, until something else is pressed
    virtual bool TakesDrags() const { return false; }       // also those that begin on what lies in it, which then lets go
};

struct PointerHit {
    Ref<Object> object;
    bool ui = false;
    RayHit ray;
};

// Sends the events. Switched off, or with no active EventSystem in the scene, nothing is touched.
class EventSystem : public Component {
public:
    float dragThreshold = 10;            // pixels

    static Ref<EventSystem> Current();
    // Everything under a point, front-most first, UI before what a camera with a caster sees in space.
    static std::vector<PointerHit> HitsAt(Vec2 screenPoint);
    // Whose listeners a finger on that object reaches: it, or the nearest ancestor that has one.
    static Ref<Object> HandlerOf(Ref<Object> hit);

    void OnEnabled() override { active.Join(*this); }
    void OnDisabled() override;          // whatever is pressed hears that the finger is gone
    ~EventSystem() override { active.Leave(*this); }
    static void Describe(Type<EventSystem>& type);

private:
    friend class Roster<EventSystem>;
    friend void SendPointerEvents();
    struct Finger {
        PointerEvent event;
        Ref<Object> pressed, over;
    };
    using Message = void (PointerListener::*)(const PointerEvent&);
    void Send(Finger& finger, const Touch& touch);
    static void Tell(Ref<Object> object, PointerEvent event, Message message);
    static Ref<Object> DragTakerOf(Ref<Object> pressed);    // itself, unless one around it takes the drag

    std::vector<Finger> fingers;
    Ref<Object> selected;
    static Roster<EventSystem> active;
    int place = -1;
};

void SendPointerEvents();

// On a camera: fingers reach the colliders that it sees.
class PhysicsRaycaster : public Component {
public:
    uint32_t layers = ~0u;
    void OnEnabled() override { active.Join(*this); }
    void OnDisabled() override { active.Leave(*this); }
    ~PhysicsRaycaster() override { active.Leave(*this); }
    static void Describe(Type<PhysicsRaycaster>& type);

private:
    friend class Roster<PhysicsRaycaster>;
    friend class EventSystem;
    static Roster<PhysicsRaycaster> active;
    int place = -1;
};

// Pointer events for calls that scene data binds to them.
class EventTrigger : public Component, public PointerListener {
public:
    Event<PointerEvent> enter, exit, down, up, click, dragStart, drag, dragEnd, select, updateSelected;

    void OnPointerEnter(const PointerEvent& event) override { enter.Raise(event); }
    void OnPointerExit(const PointerEvent& event) override { exit.Raise(event); }
    void OnPointerDown(const PointerEvent& event) override { down.Raise(event); }
    void OnPointerUp(const PointerEvent& event) override { up.Raise(event); }
    void OnPointerClick(const PointerEvent& event) override { click.Raise(event); }
    void OnDragStart(const PointerEvent& event) override { dragStart.Raise(event); }
    void OnDrag(const PointerEvent& event) override { drag.Raise(event); }
    void OnDragEnd(const PointerEvent& event) override { dragEnd.Raise(event); }
    void OnSelect(const PointerEvent& event) override { select.Raise(event); }
    void OnUpdateSelected(const PointerEvent& event) override { updateSelected.Raise(event); }
    static void Describe(Type<EventTrigger>& type);
};

}  // namespace engine
