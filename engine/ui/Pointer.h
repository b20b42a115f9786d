#pragma once

#include <vector>

#include "physics/Physics.h"
#include "ui/Input.h"

namespace engine {

// What a pointer event tells.
struct PointerEvent {
    int id = 0;                          // the finger
    Vec2 position{0}, delta{0};          // pixels
    Vec2 pressedAt{0};
    Ref<Object> object;                  // what the finger is on, or was pressed on
    RayHit hit;                          // for things in space
    bool dragging = false;               // has moved further than the threshold since the press
};

// Events of fingers on UI and on colliders alike. The front-most thing under the finger counts, UI before space, and of
// it the nearest ancestor that has a listener. Up and drag go to the thing that was pressed, wherever the finger is;
// a click is down and up on the same one.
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
    virtual void OnSelect(const PointerEvent&) {}
    virtual void OnUpdateSelected(const PointerEvent&) {}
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

    void OnDisabled() override;
    static void Describe(Type<EventSystem>& type);

private:
    friend void SendPointerEvents();
    struct Finger {
        int id;
        PointerEvent event;
        Ref<Object> pressed, over;
    };
    void Send(Finger& finger, const Touch& touch);
    template <class Say> void Tell(Ref<Object> object, const PointerEvent& event, Say tell);

    std::vector<Finger> fingers;
    Ref<Object> selected;
};

void SendPointerEvents();

// On a camera: fingers reach the colliders that it sees.
class PhysicsRaycaster : public Component {
public:
    uint32_t layers = ~0u;
    static void Describe(Type<PhysicsRaycaster>& type);
};

}  // namespace engine
