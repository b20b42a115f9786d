#pragma once

#include "view/Mesh.h"

namespace engine {

// What the sun sees first, in a box around what a camera looks at: all that lies behind is in the shade.
class ShadowMap {
public:
    static constexpr int Size = 2048;    // texels a side

    ShadowMap() = default;
    ~ShadowMap();
    ShadowMap(const ShadowMap&) = delete;
    ShadowMap& operator=(const ShadowMap&) = delete;

    // Lets the box follow what is looked at, in strides, so that most frames find it where it was.
    void Follow(Vec3 focus, Vec3 toSun, float reach);
    bool Holds(const Mesh::Box& box) const;    // some of it may
    void Begin();                              // draws casters from here on
    void End();

    Mat4 toMap{1};
    unsigned texture = 0;
    uint64_t shown = 0;    // what it was drawn from, as a number; a new one asks for a new drawing

private:
    void Create();

    unsigned frame = 0;
    Vec3 middle{1e9f}, sunFrom{0};
    float size = 0;
};

}  // namespace engine
