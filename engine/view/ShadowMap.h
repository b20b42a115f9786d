#pragma once

#include "view/Mesh.h"

namespace engine {

// The depth of the surfaces nearest to the sun, in a box around what a camera looks at. All behind them is in shadow.
class ShadowMap {
public:
    static constexpr int Size = 2048;    // texels a side

    ShadowMap() = default;
    ~ShadowMap();
    ShadowMap(const ShadowMap&) = delete;
    ShadowMap& operator=(const ShadowMap&) = delete;

    // Moves the box to `focus`, in large steps, so that most frames can reuse the map. `reach` is its width in metres.
    void Follow(Vec3 focus, Vec3 toSun, float reach);
    bool Holds(const Mesh::Box& box) const;    // partly or wholly
    void Begin();                              // call before drawing the objects that cast shadows
    void End();

    Mat4 toMap{1};
    unsigned texture = 0;
    uint64_t shown = 0;    // hash of what was last drawn; the map is redrawn when this changes

private:
    void Create();

    unsigned frame = 0;
    Vec3 middle{1e9f}, sunFrom{0};
    float size = 0;
};

}  // namespace engine
