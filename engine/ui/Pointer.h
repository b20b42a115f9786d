#pragma once

#include <vector>

#include "physics/Physics.h"
#include "ui/Input.h"
#include "view/Roster.h"
#include "world/Event.h"

namespace engine {

// A touch event, as listeners receive it.
struct PointerEvent {
    int id = 0;                          // the finger's id, see Touch
    Vec2 position{0};                    // pixels
    // The finger's movement in this frame, pixels. In OnDragStart of the pressed object: since the finger went down.
    Vec2 delta{0};
    Vec2 pressedAt{0};                   // where the finger went down, pixels
    Ref<Object> object;                  // the object whose listeners receive the event
    bool dragging = false;               // the finger has moved far enough since the press to drag the object
};

// Receives touch events of UI and of colliders. The target is the front-most object under the finger, UI before 3D, or its
// nearest ancestor with a listener. Up and drag events go to the pressed object, wherever the finger is. A click is down and
// up on the same object. Each finger presses independently.
//
// The target stays the same while the touch is a tap (see Touch::isTap). A drag of the pressed object starts after a movement
// of EventSystem::dragThreshold. If an ancestor's TakesDrags is true, that ancestor is dragged instead, once the tap is over.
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
    virtual void OnSelect(const PointerEvent&) {}            // called on a press, unless this object was also pressed last
    virtual void OnUpdateSelected(const PointerEvent&) {}    // called each frame from OnSelect to the next press elsewhere
    virtual bool TakesDrags() const { return false; }        // true: takes over a child's drags; the child gets no click
};

// An object under a point of the screen.
struct PointerHit {
    Ref<Object> object;
    bool ui = false;                     // true: a UI object; false: an object with a collider, see `ray`
    RayHit ray;
};

// Sends touch events to PointerListeners. Without an active EventSystem they get none.
class EventSystem : public Component {
public:
    float dragThreshold = 10;            // movement that turns a press into a drag, pixels

    static Ref<EventSystem> Current();    // the one that sends touch events now; null if none
    // Returns everything under a point, front to back: UI, then the colliders that a camera with a PhysicsRaycaster sees.
    static std::vector<PointerHit> HitsAt(Vec2 screenPoint);
    // Returns the object that gets the events of a touch on `hit`: `hit` or its nearest ancestor with a listener. Null if none
    // has a listener.
    static Ref<Object> HandlerOf(Ref<Object> hit);

    void OnEnabled() override { active.Join(*this); }
    void OnDisabled() override;          // pressed objects get OnPointerUp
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
    static Ref<Object> DragTakerOf(Ref<Object> pressed);    // `pressed`, or an ancestor whose TakesDrags is true

    std::vector<Finger> fingers;
    Ref<Object> selected;
    static Roster<EventSystem> active;
    int place = -1;
};

void SendPointerEvents();

// Lets colliders receive touches: add it to the object of a camera that shows them.
class PhysicsRaycaster : public Component {
public:
    uint32_t layers = ~0u;               // bit n: colliders of layer n receive touches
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

// Raises an event for each function of PointerListener, so that scene files can react to touches.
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
