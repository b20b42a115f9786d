#pragma once

#include "motion/Animator.h"
#include "trials/BezierCurve.h"
#include "trials/DragDirection.h"
#include "ui/Pointer.h"

// Components that make the prototypes playable.
namespace police {

// Travels along a path, and starts again at its end.
class Traveller : public Component {
public:
    Ref<Object> way;                     // has a component that is a Way
    float speed = 2;                     // metres a second

    void OnFrame() override;
    static void Describe(Type<Traveller>& type);

private:
    float share = 0;                     // of the path, 0 to 1
};

// An object that a finger can drag, at a constant height and within a field around its parent.
class Peg : public Component, public PointerListener {
public:
    Vec2 field{5, 3};                    // largest distance from the parent, along its x and z
    std::vector<Ref<Object>> company;    // objects that move with it
    Event<> moved;

    void OnDrag(const PointerEvent& event) override;
    static void Describe(Type<Peg>& type);
};

// Lays the object's BezierCurve smoothly through the pegs.
class PegLoop : public Component {
public:
    std::vector<Ref<Object>> pegs;       // at least three

    void Lay();                          // again, after a peg has moved
    void OnCreated() override { Lay(); }
    static void Describe(Type<PegLoop>& type);
};

// The goal of a DragDirection: the figure celebrates, and returns to its start.
class PathGoal : public Component {
public:
    Ref<DragDirection> game;
    Ref<Animator> figure;                // with a trigger "happy"
    Ref<Object> joy;                     // shown during the celebration

    void OnCreated() override;
    static void Describe(Type<PathGoal>& type);

private:
    Routine Arrive();
    Vec3 start{0};
};

}  // namespace police
