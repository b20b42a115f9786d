#pragma once

#include "models/Shape.h"

namespace content {

// The surface of a head, measured from its centre, and how things are laid on it. Azimuth runs from the nose towards
// +x, elevation upwards, both in degrees.
struct Head {
    struct Ruff { float azimuth, elevation, height; };    // a tuft of the cheek, on both sides
    Vec3 axes{0.375f, 0.315f, 0.310f};
    float power = 2.35f;
    float cheeks = 0.12f;
    std::vector<Ruff> ruffs;

    Vec3 At(Vec3 direction) const;
    Vec3 At(float azimuth, float elevation) const;
    Mat4 Frame(float azimuth, float elevation) const;     // z outwards, y uphill, x towards +azimuth
    Shape Surface() const;
    // An ellipse lying on the head: half width and height, turned, raised by t in its middle; egg above 0: wider on
    // top.
    Shape Patch(float azimuth, float elevation, Vec2 half, float turn, float t, float egg = 0) const;
    // A stripe lying on the head along a path of azimuths and elevations; widths change along it.
    Shape Ribbon(const Outline& path, const std::vector<float>& widths, float t) const;
    bool Holds(Vec3 point) const { return glm::dot(point, point) < glm::dot(At(point), At(point)); }
};

Vec3 Direction(float azimuth, float elevation);

}  // namespace content
