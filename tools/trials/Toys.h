#pragma once

#include "motion/Animator.h"
#include "trials/BezierCurve.h"
#include "trials/DragDirection.h"
#include "ui/Pointer.h"

// What turns the tried ideas into something to play with.
namespace police {

// Travels along a way, and begins again where that ends.
class Traveller : public Component {
public:
    Ref<Object> way;
    float speed = 2;                     // metres a second

    void OnFrame() override;
    static void Describe(Type<Traveller>& type);

private:
    float share = 0;                     // of the way
};

// A thing that a finger pulls about at the height at which it stands, within the field of its parent.
class Peg : public Component, public PointerListener {
public:
    Vec2 field{5, 3};                    // metres from the parent's middle, along its x and z
    std::vector<Ref<Object>> company;    // goes along
    Event<> moved;

    void OnDrag(const PointerEvent& event) override;
    static void Describe(Type<Peg>& type);
};

// Lays the curve beside it smoothly round the pegs that it names.
class PegLoop : public Component {
public:
    std::vector<Ref<Object>> pegs;       // three at least

    void Lay();                          // anew
    void OnCreated() override { Lay(); }
    static void Describe(Type<PegLoop>& type);
};

// The end of a path that is traced: there is joy, and the figure may come again.
class PathGoal : public Component {
public:
    Ref<DragDirection> game;
    Ref<Animator> figure;                // knows "happy"
    Ref<Object> joy;                     // shown for a while

    void OnCreated() override;
    static void Describe(Type<PathGoal>& type);

private:
    Routine Arrive();
    Vec3 start{0};
};

}  // namespace police
