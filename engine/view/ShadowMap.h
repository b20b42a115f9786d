#pragma once

#include "view/Mesh.h"

namespace engine {

// A depth picture of the scene, seen from the sun. It covers a box around the point that a camera looks at. Surfaces in the box
// that the sun doesn't see are in shadow.
class ShadowMap {
public:
    static constexpr int Size = 2048;    // width and height of the map, texels

    ShadowMap() = default;
    ~ShadowMap();
    ShadowMap(const ShadowMap&) = delete;
    ShadowMap& operator=(const ShadowMap&) = delete;

    // Moves the box to `focus`, in large steps, so that most frames can reuse the map. `reach`: width of the box, metres.
    void Follow(Vec3 focus, Vec3 toSun, float reach);
    bool Holds(const Mesh::Box& box) const;    // true if a part of `box` lies in the map's box
    void Begin();                              // call before drawing the objects that cast shadows
    void End();                                // call after drawing the objects that cast shadows

    Mat4 toMap{1};         // from world space to the map's clip space
    unsigned texture = 0;  // OpenGL name of the map
    uint64_t shown = 0;    // hash of the map's contents; Renderer redraws the map when they have changed

private:
    void Create();

    unsigned frame = 0;
    Vec3 middle{1e9f}, sunFrom{0};
    float size = 0;
};

}  // namespace engine
