#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

#include "models/Skeleton.h"

namespace content {

// The joints that a part follows: one, or several along its length.
struct Binding {
    struct Stop { float along; int joint; };
    std::vector<Stop> stops;
};

// How a part looks. Parts inherit what they don't set from their group.
struct Finish {
    Colour colour{1, 1, 1, 1};
    float gloss = 0.13f, glow = 0, rim = 1;
    float gradient = 0.06f;       // from dark at the bottom to light at the top, as a fraction
    bool open = false;            // gets no ambient occlusion
    bool covers = false;          // lies on another part and hides the surface below
    std::string mesh = "body";
    bool hidden = false;          // until the game shows the mesh
    std::string material;         // "": only vertex colours
    Binding binding;
};

struct BuiltCorner {
    Vec3 at, normal;
    Vec2 coordinate{0};
    Colour colour;
    float occlusion = 1, gloss = 0, glow = 0, rim = 1;
    std::array<int, 2> joints{0, 0};
    float second = 0;             // weight of the second joint
    bool open = false, covers = false;
    int part = 0;                 // the same number for all corners of a shape
};

struct BuiltMesh {
    std::string name, material;
    bool hidden = false;
    std::vector<BuiltCorner> corners;
    std::vector<uint32_t> triangles;
    float strays = 0;             // distance from the full model, as a fraction of the mesh's size
    struct Level { float strays; std::vector<uint32_t> triangles; };
    std::vector<Level> levels;    // of detail, the finest first; they share the corners

    // Returns fewer triangles with the same corners. They may deviate from the surface by this fraction of its size. If it is
    // bevelled, flat faces and outlines stay unchanged.
    std::vector<uint32_t> Simplified(float strays, bool bevelled = true) const;
};

// Movements as joints over time.
struct BuiltClip {
    std::string name;
    std::vector<float> times;
    std::vector<std::vector<Local>> joints;    // for each joint, one per time
    struct Call { float time; std::string method, text; };
    std::vector<Call> calls;
    float pace = 0;               // metres a second that its steps carry the figure; 0: it does not walk
};

struct Model {
    Skeleton skeleton;            // empty for props without joints
    std::vector<BuiltMesh> meshes;
    std::vector<BuiltClip> clips;
    std::string voice;            // the speaker whose lines move its mouth; "" if it never speaks
    float reach = 0.3f;           // of the ambient occlusion, in metres
    int parts = 0;

    void Add(Shape shape, const Finish& finish, const Mat4& place = Mat4(1));
    void RemoveBuried();          // removes triangles that are always hidden inside another part
    void BakeOcclusion();

    // For a level of detail, which is the same model built from simpler shapes. Sets `strays` of its meshes, to `least` or
    // more, and removes parts that are smaller than the fraction `dots` of their mesh.
    void Compare(const Model& whole, float least, float dots);
    void AddLevels(const std::vector<Model>& plainer);    // the finest first
    std::string Glb() const;
};

}  // namespace content
