/*
 * Measures, builds and blends rotations, smooths movement and makes placement matrices. Angles go
 * in and out in degrees, with radians used just around the trigonometric calls. LookRotation
 * relies on Normalized turning a vector near zero into exactly zero, which is how it detects
 * directions it cannot use.
 */
#include "base/Maths.h"

#include <algorithm>
#include <cmath>

namespace engine {

float Angle(Vec3 from, Vec3 to) {
    float lengths = std::sqrt(glm::dot(from, from) * glm::dot(to, to));
    if (lengths < 1e-15f) return 0;
    // Rounding can push the cosine slightly past 1, where acos has no result.
    return Degrees(std::acos(std::clamp(glm::dot(from, to) / lengths, -1.0f, 1.0f)));
}

float Angle(Quat from, Quat to) {
    // A quaternion and its negative are the same rotation, hence abs. A quarter turn gives 0.7071,
    // whose acos is 45 degrees, half the angle.
    float dot = std::min(std::abs(glm::dot(from, to)), 1.0f);
    return dot > 1 - 1e-6f ? 0 : Degrees(2 * std::acos(dot));
}

float DeltaAngle(float from, float to) {
    // From 350 to 10 the remainder is -340, which becomes 20.
    float delta = std::fmod(to - from, 360.0f);
    if (delta > 180) delta -= 360;
    if (delta < -180) delta += 360;
    return delta;
}

Quat FromEuler(Vec3 degrees) {
    return AngleAxis(degrees.y, {0, 1, 0}) * AngleAxis(degrees.x, {1, 0, 0}) * AngleAxis(degrees.z, {0, 0, 1});
}

Vec3 ToEuler(Quat q) {
    glm::mat3 m = glm::mat3_cast(glm::normalize(q));    // m[column][row]
    float sine = std::clamp(-m[2][1], -1.0f, 1.0f);
    Vec3 euler;
    if (std::abs(sine) > 0.99999f) {    // straight up or down, y and z turn it the same way: use only y
        euler = {sine > 0 ? 90.0f : -90.0f, Degrees(std::atan2(-m[0][2], m[0][0])), 0};
    } else {
        euler = {Degrees(std::asin(sine)), Degrees(std::atan2(m[2][0], m[2][2])),
                 Degrees(std::atan2(m[0][1], m[1][1]))};
    }
    for (int i = 0; i < 3; i++) {
        if (euler[i] < 0) euler[i] += 360;
        // A tiny negative angle plus 360 rounds to 360 itself and must become 0.
        if (euler[i] >= 360) euler[i] -= 360;
    }
    return euler;
}

Quat AngleAxis(float degrees, Vec3 axis) { return glm::angleAxis(Radians(degrees), Normalized(axis)); }

Quat FromTo(Vec3 from, Vec3 to) {
    from = Normalized(from);
    to = Normalized(to);
    float cosine = glm::dot(from, to);
    if (cosine > 0.999999f) return Quat(1, 0, 0, 0);
    // Opposite directions have no usable cross product, so another perpendicular axis serves.
    if (cosine < -0.999999f) {
        Vec3 axis = glm::cross(Vec3(1, 0, 0), from);
        if (glm::dot(axis, axis) < 1e-6f) axis = glm::cross(Vec3(0, 1, 0), from);
        return AngleAxis(180, axis);
    }
    Vec3 axis = glm::cross(from, to);
    // Real part and axis are in the ratio of cosine to sine of half the angle, so normalising
    // completes the rotation.
    return glm::normalize(Quat(1 + cosine, axis.x, axis.y, axis.z));
}

Quat LookRotation(Vec3 forward, Vec3 up) {
    Vec3 z = Normalized(forward);
    if (glm::dot(z, z) < 0.5f) return Quat(1, 0, 0, 0);
    Vec3 x = Normalized(glm::cross(up, z));
    if (glm::dot(x, x) < 0.5f) return FromTo({0, 0, 1}, z);
    return glm::normalize(glm::quat_cast(glm::mat3(x, glm::cross(z, x), z)));
}

Quat Slerp(Quat from, Quat to, float share) { return glm::slerp(from, to, share); }

Quat NLerp(Quat from, Quat to, float share) {
    // Without the change of sign the blend would go the long way round.
    if (glm::dot(from, to) < 0) to = -to;
    return glm::normalize(from * (1 - share) + to * share);
}

Vec3 SmoothDamp(Vec3 from, Vec3 to, Vec3& velocity, float time, float step) {
    if (time <= 0) return velocity = Vec3(0), to;
    // Solves a critically damped spring exactly, whatever the frame length. After `time` seconds
    // from rest, (1 + 2) * exp(-2) = 0.41 of the distance is left.
    float stiffness = 2 / time, fading = std::exp(-stiffness * step);
    Vec3 away = from - to, swing = (velocity + away * stiffness) * step;
    velocity = (velocity - swing * stiffness) * fading;
    return to + (away + swing) * fading;
}

Mat4 Placement(Vec3 position, Quat rotation, Vec3 scale) {
    glm::mat3 turned = glm::mat3_cast(rotation);
    return Mat4(Vec4(turned[0] * scale.x, 0), Vec4(turned[1] * scale.y, 0), Vec4(turned[2] * scale.z, 0),
                Vec4(position, 1));
}

Vec3 Linear(Colour colour) { return {colour.r * colour.r, colour.g * colour.g, colour.b * colour.b}; }

}  // namespace engine
