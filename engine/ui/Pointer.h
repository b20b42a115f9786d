#pragma once

#include <vector>

#include "physics/Physics.h"
#include "ui/Input.h"
#include "view/Roster.h"
#include "world/Event.h"

namespace engine {

struct PointerEvent {
    int id = 0;                          // the finger
    Vec2 position{0};                    // pixels
    Vec2 delta{0};                       // since the last event; when a drag of the pressed object begins, since the press
    Vec2 pressedAt{0};
    Ref<Object> object;                  // its listeners receive the event
    bool dragging = false;               // has moved further than the threshold since the press
};

// Receives touch events of UI and of colliders. The target is the front-most object under the finger, UI before 3D, or its
// nearest ancestor with a listener. Up and drag events go to the pressed object, wherever the finger is. A click is down and
// up on the same object. Each finger presses independently. The small movements of a tap don't change its target.
// They can drag the pressed object itself, but not an ancestor that takes drags.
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
    virtual void OnSelect(const PointerEvent&) {}           // pressed, unless it was also the last object pressed
    virtual void OnUpdateSelected(const PointerEvent&) {}   // in every frame, until something else is pressed
    virtual bool TakesDrags() const { return false; }       // true: also drags that begin on a child; the child gets Up
};

struct PointerHit {
    Ref<Object> object;
    bool ui = false;
    RayHit ray;
};

// Sends the pointer events. A scene without an active EventSystem gets none.
class EventSystem : public Component {
public:
    float dragThreshold = 10;            // pixels

    static Ref<EventSystem> Current();
    // Returns everything under a point, front to back: UI, then the colliders that a camera with a PhysicsRaycaster sees.
    static std::vector<PointerHit> HitsAt(Vec2 screenPoint);
    // Returns the object that gets the events of a touch on `hit`: `hit` or its nearest ancestor with a listener.
    static Ref<Object> HandlerOf(Ref<Object> hit);

    void OnEnabled() override { active.Join(*this); }
    void OnDisabled() override;          // pressed objects get Up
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
    static Ref<Object> DragTakerOf(Ref<Object> pressed);    // itself, or an ancestor that takes drags

    std::vector<Finger> fingers;
    Ref<Object> selected;
    static Roster<EventSystem> active;
    int place = -1;
};

void SendPointerEvents();

// On a camera: the colliders that it sees receive touches.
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

// Offers the pointer events to scene files, which bind calls to them.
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
