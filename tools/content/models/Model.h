#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

#include "models/Skeleton.h"

namespace content {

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
    bool covers = false;          // lies on what is under it and hides it
    std::string mesh = "body";
    bool hidden = false;          // the mesh waits until the game shows it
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
    bool open = false, covers = false;
    int part = 0;                 // corners of one shape have the same
};

struct BuiltMesh {
    std::string name, material;
    bool hidden = false;
    std::vector<BuiltCorner> corners;
    std::vector<uint32_t> triangles;
    float strays = 0;             // from the whole model, as a share of the mesh's size
    struct Level { float strays; std::vector<uint32_t> triangles; };
    std::vector<Level> levels;    // over the same corners, the finest first

    // As few triangles over the same corners as keep to the surface, up to that share of its size. Between bevels, flat
    // faces and outlines stay as they are.
    std::vector<uint32_t> Simplified(float strays, bool bevelled = true) const;
};

// Movements as joints over time.
struct BuiltClip {
    std::string name;
    std::vector<float> times;
    std::vector<std::vector<Local>> joints;    // by joint, one a time
    struct Call { float time; std::string method, text; };
    std::vector<Call> calls;
};

struct Model {
    Skeleton skeleton;            // empty for things that do not move in themselves
    std::vector<BuiltMesh> meshes;
    std::vector<BuiltClip> clips;
    std::string voice;            // the speaker whose lines move its mouth; "" if it never speaks
    float reach = 0.3f;           // of the occlusion, metres
    int parts = 0;

    // Adds a shape, placed, with its finish.
    void Add(Shape shape, const Finish& finish, const Mat4& place = Mat4(1));
    void RemoveBuried();          // triangles that lie within a solid of the same mesh and joint, and so are never seen
    void BakeOcclusion();

    // Its levels, for where it looks small, are the same model built of plainer shapes. Each is first compared with the
    // whole one: it notes how far it strays, `least` or more, and drops parts smaller than the share `dots` of their mesh.
    void Compare(const Model& whole, float least, float dots);
    void AddLevels(const std::vector<Model>& plainer);    // the finest first
    std::string Glb() const;
};

}  // namespace content
