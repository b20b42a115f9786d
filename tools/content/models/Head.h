#pragma once

#include "models/Shape.h"

namespace content {

// The surface of a head, around its centre, and shapes that lie on it. A place on the head is given in degrees: the azimuth
// from the nose towards +x, and the elevation.
struct Head {
    struct Ruff { float azimuth, elevation, height; };    // a tuft of fur on each cheek
    Vec3 axes{0.375f, 0.315f, 0.310f};                    // half the head's width, height and depth
    float power = 2.35f;                                  // higher: more like a box; 2: an ellipsoid
    float cheeks = 0.12f;                                 // how much wider the head is at the cheeks, as a fraction
    std::vector<Ruff> ruffs;

    Vec3 At(Vec3 direction) const;                        // the point of the surface in this direction
    Vec3 At(float azimuth, float elevation) const;
    // Axes at a place on the head: z outwards, y up along the surface, x towards larger azimuths.
    Mat4 Frame(float azimuth, float elevation) const;
    Shape Surface() const;
    // An ellipse on the head. half: half its width and height; turn: its rotation in degrees; t: its thickness; egg: above 0,
    // the ellipse is wider at the top.
    Shape Patch(float azimuth, float elevation, Vec2 half, float turn, float t, float egg = 0) const;
    // A stripe on the head, of thickness t. `path` lists azimuths and elevations; `widths` has one width, or several along the
    // path.
    Shape Ribbon(const Outline& path, const std::vector<float>& widths, float t) const;
    // True if the point is inside the head.
    bool Holds(Vec3 point) const { return glm::dot(point, point) < glm::dot(At(point), At(point)); }
};

Vec3 Direction(float azimuth, float elevation);    // direction from the head's centre to this place

}  // namespace content
