#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/Data.h"
#include "base/Maths.h"

namespace engine {

// A binary glTF 2.0 file: nodes, meshes and animations as its JSON says, numbers from its buffer.
//
// glTF is right-handed with x to the left: FromGltf mirrors points, turns and places into our space, and back. Triangles
// swap two corners. What the standard has no name for lies in the attribute _SURFACE: occlusion, gloss, glow and rim
// light, a byte each.
class Glb {
public:
    static std::shared_ptr<const Glb> Open(const std::string& file);    // parsed once while it is in use; throws
    explicit Glb(std::string bytes);
    explicit Glb(std::shared_ptr<const std::string_view> file);

    Data json;
    std::string_view buffer;    // all numbers; as long as this lives
    // The node of that name that has a mesh, or the first with one for ""; empty when there is none.
    const Data& NodeWithMesh(std::string_view name) const;
    // All numbers of an accessor in a row; whole numbers that are normalised become shares of 1.
    std::vector<float> Floats(int64_t accessor) const;
    std::vector<uint32_t> Integers(int64_t accessor) const;
    // In our space: points or normals, and triangles as numbers of corners, clockwise seen from outside.
    std::vector<Vec3> Points(int64_t accessor) const;
    std::vector<uint32_t> Triangles(int64_t accessor) const;

private:
    void Take(std::string_view all);
    template <class T, class Take> std::vector<T> Read(int64_t accessor, Take take) const;
    std::string_view View(int64_t view) const;
    std::string bytes;                               // either these or the file's
    std::shared_ptr<const std::string_view> file;
};

inline Vec3 FromGltf(Vec3 v) { return {-v.x, v.y, v.z}; }
inline Quat FromGltf(Quat q) { return Quat(q.w, q.x, -q.y, -q.z); }
inline Mat4 FromGltf(Mat4 m) {
    Mat4 mirror(1);
    mirror[0][0] = -1;
    return mirror * m * mirror;
}

}  // namespace engine
