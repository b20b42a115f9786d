#pragma once

#include "soundtrack/SoundManager.h"
#include "ui/Input.h"
#include "view/Camera.h"

namespace police {

// Returns the angle between two directions: 0 to 360 degrees, clockwise as seen by the cabin's camera, which looks towards -z.
// A small counter-clockwise turn gives nearly 360.
inline float angle_360(Vec3 from, Vec3 to) {
    float angle = Angle(from, to);
    return glm::cross(from, to).z < 0 ? 360 - angle : angle;
}

// Measures how far a finger turns around an object.
class CirclingFinger {
public:
    void Begin(const Object& middle) {
        place = input.Pointer();
        from = FromMiddle(middle);
    }
    // Returns true if the finger has moved since the last call.
    bool Moves() { return std::exchange(place, input.Pointer()) != input.Pointer(); }
    // Returns how far the finger has turned since Begin() or the last Accept(): 0 to 360 degrees, clockwise.
    float Step(const Object& middle) { return angle_360(from, to = FromMiddle(middle)); }
    void Accept() { from = to; }    // the next Step() measures from the finger's present direction

private:
    static Vec3 FromMiddle(const Object& middle) {
        Camera& eye = *Camera::Main();
        return eye.ToWorld(Vec3(input.Pointer(), eye.ToScreen(middle.Position()).z)) - middle.Position();
    }
    Vec2 place{0};
    Vec3 from{0}, to{0};
};

// The sound of a thing that a finger moves. In each frame of a drag, call Move() if the thing has moved, otherwise Rest(). The
// sound stops after 0.3 seconds of rest.
class MovingSound {
public:
    explicit MovingSound(const char* key) : key(key) {}
    void Move() {
        still = 0;
        if (!Sounds().isPlay(key)) Sounds().PlaySceneSound(key);
    }
    void Rest() {
        still += clocks.frame;
        if (still > 0.3f) Stop();
    }
    void Stop() { Sounds().DestorySound(key, true); }

private:
    const char* key;
    float still = 0;    // seconds without a movement
};

}  // namespace police
