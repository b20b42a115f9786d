#pragma once

#include "view/Renderers.h"

namespace engine {

// Returns a cube of one colour, one metre wide, with its centre at the object's position.
inline std::shared_ptr<Mesh> Cube(uint32_t colour = 0xFFFFFFFF, Mesh::Surface surface = {255, 0, 0, 0}) {
    auto cube = std::make_shared<Mesh>();
    auto& triangles = cube->parts.emplace_back();
    for (int side = 0; side < 6; side++) {
        Vec3 out(0), right(0);
        out[side / 2] = side & 1 ? 1.0f : -1.0f;
        right[(side / 2 + 1) % 3] = 1;
        Vec3 up = glm::cross(out, right);
        uint32_t first = uint32_t(cube->positions.size());
        for (Vec2 at : {Vec2(-1, -1), Vec2(-1, 1), Vec2(1, 1), Vec2(1, -1)}) {
            cube->positions.push_back((out + right * at.x + up * at.y) / 2.0f);
            cube->normals.push_back(out);
            cube->coordinates.push_back((at + 1.0f) / 2.0f);
            cube->colours.push_back(colour);
            cube->surfaces.push_back(surface);
        }
        Vec3 a = cube->positions[first], b = cube->positions[first + 1], c = cube->positions[first + 2];
        bool outwards = glm::dot(glm::cross(b - a, c - a), out) > 0;
        for (uint32_t corner : outwards ? std::array{0u, 1u, 2u, 0u, 2u, 3u} : std::array{0u, 2u, 1u, 0u, 3u, 2u})
            triangles.push_back(first + corner);
    }
    return cube;
}

inline Ref<MeshRenderer> Put(std::shared_ptr<Mesh> mesh, Vec3 at, Vec3 size = Vec3(1)) {
    Ref<Object> object = Object::Create("thing");
    object->SetLocalPlace(at, Quat(1, 0, 0, 0), size);
    Ref<MeshRenderer> made = object->Add<MeshRenderer>();
    made->mesh = std::move(mesh);
    return made;
}

}  // namespace engine
