#pragma once

#include <cmath>

#include "motion/Animator.h"
#include "parts/Singleton.h"

namespace police {

// Calculates a smooth turn for the visible body of an object that itself turns at once.
class Swing {
public:
    // Call once a frame. Returns the angle from the object's heading to the body's, in degrees. The body needs about twice
    // `seconds` for a turn. While `isSoft` is false, the body turns at once, like the object.
    float Follow(const Object& object, float seconds, bool isSoft);
    float Speed() const { return std::abs(speed.x); }    // how fast the body turns, in degrees a second

private:
    Vec3 ahead{0};                 // direction of the object in the last frame
    // behind.x: degrees from the object's heading to the body's. speed.x: how fast behind.x changes, in degrees a second.
    Vec3 behind{0}, speed{0};
};

// Makes a figure walk naturally: its steps match its speed, so that its feet do not slide, and its body turns smoothly into a
// new direction. Every figure with animation clips has a Gait, which acts only during walking clips.
class Gait : public Component {
public:
    void OnFirstFrame() override;
    void OnLateFrame() override;
    static void Describe(Type<Gait>&) {}

private:
    Ref<Animator> animator;
    Ref<Object> body;              // the root joint
    Quat posed{1, 0, 0, 0}, shown{1, 0, 0, 0};    // the body's rotation; `posed`: in the clip; `shown`: with the swing
    Swing swing;
    Vec3 place{0};                 // position in the last frame
    bool walks = false;
};

}  // namespace police
