#pragma once

#include "models/Shape.h"

namespace content {

// The surface of a head, around its centre, and shapes that lie on it. Azimuth (from the nose towards +x) and elevation are in
// degrees.
struct Head {
    struct Ruff { float azimuth, elevation, height; };    // a tuft of the cheek, on both sides
    Vec3 axes{0.375f, 0.315f, 0.310f};
    float power = 2.35f;
    float cheeks = 0.12f;
    std::vector<Ruff> ruffs;

    Vec3 At(Vec3 direction) const;
    Vec3 At(float azimuth, float elevation) const;
    Mat4 Frame(float azimuth, float elevation) const;     // z outwards, y up along the surface, x towards +azimuth
    Shape Surface() const;
    // An ellipse on the head: half its width and height, rotation, and thickness t. With egg above 0 it is wider at the top.
    Shape Patch(float azimuth, float elevation, Vec2 half, float turn, float t, float egg = 0) const;
    // A stripe of thickness t, along a path of azimuths and elevations, with one or several widths.
    Shape Ribbon(const Outline& path, const std::vector<float>& widths, float t) const;
    bool Holds(Vec3 point) const { return glm::dot(point, point) < glm::dot(At(point), At(point)); }
};

Vec3 Direction(float azimuth, float elevation);

}  // namespace content
