#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

#include "models/Skeleton.h"

namespace content {

// The joints that move a part: one for the whole part, or several, each at a position along the part's length.
struct Binding {
    struct Stop { float along; int joint; };
    std::vector<Stop> stops;
};

// How a part looks. A part inherits unset values from its group.
struct Finish {
    Colour colour{1, 1, 1, 1};
    float gloss = 0.13f, glow = 0, rim = 1;
    float gradient = 0.06f;       // how much lighter the top of the part is than its bottom, as a fraction
    bool open = false;            // true: the part gets no ambient occlusion
    bool covers = false;          // true: the part lies flat on another part, and hides what is under it
    std::string mesh = "body";
    bool hidden = false;          // true: the mesh is invisible until the game shows it
    std::string material;         // name of a material; "": only vertex colours
    Binding binding;
};

// A vertex of a built mesh.
struct BuiltCorner {
    Vec3 at, normal;
    Vec2 coordinate{0};
    Colour colour;
    float occlusion = 1, gloss = 0, glow = 0, rim = 1;
    std::array<int, 2> joints{0, 0};    // the joints that move the vertex
    float second = 0;             // weight of the second joint, 0 to 1
    bool open = false, covers = false;
    int part = 0;                 // number of the part from which the vertex comes
};

struct BuiltMesh {
    std::string name, material;
    bool hidden = false;
    std::vector<BuiltCorner> corners;
    std::vector<uint32_t> triangles;
    // For a simplified copy of a mesh: largest distance from the surface of the original, as a fraction of the mesh's size.
    float strays = 0;
    struct Level { float strays; std::vector<uint32_t> triangles; };
    std::vector<Level> levels;    // simpler versions of the mesh for a distant camera, the finest first; they share the corners

    // Returns a simpler surface: fewer triangles between the same corners. It may deviate from the present surface by the
    // fraction `strays` of the mesh's size. If `bevelled` is true, flat faces and outlines stay unchanged.
    std::vector<uint32_t> Simplified(float strays, bool bevelled = true) const;
};

// A movement: positions of all joints at several times.
struct BuiltClip {
    std::string name;
    std::vector<float> times;
    std::vector<std::vector<Local>> joints;    // for each joint, its position at each of `times`
    // At this time of the clip, the game calls `method` with the argument `text`.
    struct Call { float time; std::string method, text; };
    std::vector<Call> calls;
    float pace = 0;    // speed at which the clip's steps carry the figure, metres a second; 0: the figure doesn't walk
};

struct Model {
    Skeleton skeleton;            // empty for props without joints
    std::vector<BuiltMesh> meshes;
    std::vector<BuiltClip> clips;
    std::string voice;            // the speaker in voices.tsv whose lines move the model's mouth; "" if it never speaks
    float reach = 0.3f;           // distance at which other parts still darken a surface (ambient occlusion), metres
    int parts = 0;                // number of parts so far

    // Adds a part to the mesh that `finish` names.
    void Add(Shape shape, const Finish& finish, const Mat4& place = Mat4(1));
    void RemoveBuried();          // removes triangles that are always hidden inside another part
    void BakeOcclusion();         // calculates the ambient occlusion of all corners

    // Call this on a simpler version of the model `whole`. Sets `strays` of each mesh to its distance from the same mesh in
    // `whole`, but at least to `least`. Removes parts whose size is below the fraction `dots` of their mesh.
    void Compare(const Model& whole, float least, float dots);
    // Adds simpler versions of this model as levels of detail, the finest first.
    void AddLevels(const std::vector<Model>& plainer);
    std::string Glb() const;      // the model as a binary glTF file
};

}  // namespace content
