#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

#include "base/Data.h"
#include "models/Shape.h"

namespace content {

// A joint of a skeleton, where it stands and how it is turned at rest.
struct Joint {
    std::string name;
    int parent = -1;
    Vec3 at{0};                   // from the ground between the feet
    Quat turn{1, 0, 0, 0};        // in the world
    Vec3 size{1};                 // its own; all below grow with it
    float start = 1;              // 0: what hangs on it is hidden at first
};

struct Skeleton {
    std::vector<Joint> joints;
    int Find(const std::string& name) const;    // -1: none
    Mat4 Rest(int joint) const;                 // from the joint to the world
};

// Which joint carries a part: one, or several in turn along it.
struct Binding {
    struct Stop { float along; int joint; };
    std::vector<Stop> stops;
};

// How a part looks; parts within a group take over what they do not say themselves.
struct Finish {
    Colour colour{1, 1, 1, 1};
    float gloss = 0.13f, glow = 0, rim = 1;
    float gradient = 0.06f;       // darker at its bottom and lighter at its top by this share
    bool open = false;            // takes no shade from what is near
    std::string mesh = "body";
    std::string material;         // none: its colours say all
    Binding binding;
};

struct BuiltCorner {
    Vec3 at, normal;
    Vec2 coordinate{0};
    Colour colour;
    float occlusion = 1, gloss = 0, glow = 0, rim = 1;
    std::array<int, 2> joints{0, 0};
    float second = 0;             // the second joint's weight
    bool open = false;
};

struct BuiltMesh {
    std::string name, material;
    std::vector<BuiltCorner> corners;
    std::vector<uint32_t> triangles;
};

// Movements as joints over time.
struct BuiltClip {
    std::string name;
    struct Key { Vec3 at; Quat turn; Vec3 size; };
    std::vector<float> times;
    std::vector<std::vector<Key>> joints;    // by joint, a key a time, from the parent
    struct Call { float time; std::string method, text; };
    std::vector<Call> calls;
};

struct Model {
    Skeleton skeleton;            // empty for things that do not move in themselves
    std::vector<BuiltMesh> meshes;
    std::vector<BuiltClip> clips;
    float reach = 0.3f;           // of the occlusion, metres

    // Adds a shape, placed, with its finish.
    void Add(Shape shape, const Finish& finish, const Mat4& place = Mat4(1));
    void BakeOcclusion();
    std::string Glb() const;
};

}  // namespace content
