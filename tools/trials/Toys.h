#pragma once

#include "motion/Animator.h"
#include "trials/BezierCurve.h"
#include "trials/DragDirection.h"
#include "ui/Pointer.h"

// Components that make the prototypes in this folder playable.
namespace police {

// Moves its object along a path, and starts again at the path's end.
class Traveller : public Component {
public:
    Ref<Object> way;                     // the path: an object with a component that is a Way
    float speed = 2;                     // metres a second

    void OnFrame() override;
    static void Describe(Type<Traveller>& type);

private:
    float share = 0;                     // present position, as a fraction of the path, 0 to 1
};

// Lets a finger drag the component's object at a constant height, within a rectangle around the parent object.
class Peg : public Component, public PointerListener {
public:
    Vec2 field{5, 3};                    // largest distance from the parent along its x and z axes
    std::vector<Ref<Object>> company;    // other objects that move together with this one
    Event<> moved;                       // raised when the object has moved

    void OnDrag(const PointerEvent& event) override;
    static void Describe(Type<Peg>& type);
};

// Leads a closed curve smoothly through the pegs: moves the nodes of the BezierCurve that is a component of the same object.
class PegLoop : public Component {
public:
    std::vector<Ref<Object>> pegs;       // the objects through which the curve leads, at least three

    void Lay();                          // call this again when a peg has moved
    void OnCreated() override { Lay(); }
    static void Describe(Type<PegLoop>& type);
};

// When the figure of the tracing game DragDirection reaches the goal, lets it celebrate and moves it back to the start.
class PathGoal : public Component {
public:
    Ref<DragDirection> game;
    Ref<Animator> figure;                // the figure's animator, with a trigger "happy"
    Ref<Object> joy;                     // visible during the celebration

    void OnCreated() override;
    static void Describe(Type<PathGoal>& type);

private:
    Routine Arrive();
    Vec3 start{0};
};

}  // namespace police
