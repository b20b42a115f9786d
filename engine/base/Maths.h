#pragma once

#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>

namespace engine {

// Space is left-handed: x right, y up, z forward, in metres and degrees. A positive rotation about y turns an object to its
// right, one about x tilts its front down, one about z lifts its right side.
using Vec2 = glm::vec2;
using Vec3 = glm::vec3;
using Vec4 = glm::vec4;
using Quat = glm::quat;
using Mat4 = glm::mat4;

constexpr float Pi = 3.14159265358979f;
inline float Radians(float degrees) { return degrees * (Pi / 180); }
inline float Degrees(float radians) { return radians * (180 / Pi); }

inline float Clamp01(float value) { return value < 0 ? 0 : value > 1 ? 1 : value; }
inline float Lerp(float from, float to, float share) { return from + (to - from) * share; }
inline Vec3 Lerp(Vec3 from, Vec3 to, float share) { return from + (to - from) * share; }

// Whether two positions are less than a hundredth of a millimetre apart.
inline bool Same(Vec3 a, Vec3 b) { Vec3 d = a - b; return glm::dot(d, d) < 1e-10f; }

inline Vec3 Normalized(Vec3 v) { float l = glm::length(v); return l > 1e-5f ? v / l : Vec3(0); }
float Angle(Vec3 from, Vec3 to);             // degrees, 0 to 180
float Angle(Quat from, Quat to);
float DeltaAngle(float from, float to);      // degrees to turn from one heading to another, the shorter way: -180 to 180

// Rotates about the fixed axes z, then x, then y. (The same as about the object's own axes y, then x, then z.)
Quat FromEuler(Vec3 degrees);
// Returns the angles for FromEuler, each from 0 to 360 degrees. x is never between 90 and 270.
Vec3 ToEuler(Quat rotation);
Quat AngleAxis(float degrees, Vec3 axis);
Quat FromTo(Vec3 from, Vec3 to);
Quat LookRotation(Vec3 forward, Vec3 up = {0, 1, 0});
Quat Slerp(Quat from, Quat to, float share);    // along the shorter arc
Quat NLerp(Quat from, Quat to, float share);

// Returns the next position on a smooth path to a target, which may move. Call it once a frame, always with the same `velocity`
// variable, which starts at 0. `step` is the frame's length in seconds. A larger `time` is slower: from rest, 60% of the
// distance takes `time` seconds.
Vec3 SmoothDamp(Vec3 from, Vec3 to, Vec3& velocity, float time, float step);

// Returns the matrix that scales, then rotates, then moves.
Mat4 Placement(Vec3 position, Quat rotation, Vec3 scale);

// An sRGB colour, 0 to 1 per channel, not premultiplied by alpha.
struct Colour {
    float r = 1, g = 1, b = 1, a = 1;
    bool operator==(const Colour&) const = default;
};
Vec3 Linear(Colour colour);    // converts sRGB to linear light, approximately: squares each channel
inline Colour Lerp(Colour a, Colour b, float t) {
    return {Lerp(a.r, b.r, t), Lerp(a.g, b.g, t), Lerp(a.b, b.b, t), Lerp(a.a, b.a, t)};
}

struct Rectangle {
    float x = 0, y = 0, width = 0, height = 0;    // x and y: the lower left corner
    bool Contains(Vec2 p) const { return p.x >= x && p.y >= y && p.x < x + width && p.y < y + height; }
    Vec2 Centre() const { return {x + width / 2, y + height / 2}; }
    bool operator==(const Rectangle&) const = default;
};

}  // namespace engine
