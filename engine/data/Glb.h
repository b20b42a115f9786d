#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/Data.h"
#include "base/Maths.h"

namespace engine {

// A binary glTF 2.0 file: its JSON describes nodes, meshes and animations, its buffer holds their numbers.
//
// glTF is right-handed with x to the left. FromGltf converts points, rotations and matrices to our space (see Maths.h), and
// also back to glTF. Our own vertex attribute _SURFACE holds occlusion, gloss, glow and rim light, one byte each.
class Glb {
public:
    // Opening a file again returns the same Glb while anyone still uses it. Throws if the file is unreadable.
    static std::shared_ptr<const Glb> Open(const std::string& file);
    explicit Glb(std::string bytes);
    explicit Glb(std::shared_ptr<const std::string_view> file);

    Data json;
    std::string_view buffer;    // the file's binary part; valid as long as this object
    // Returns the first node that has a mesh and this name; "" allows any name. If not found, the result is null Data.
    const Data& NodeWithMesh(std::string_view name) const;
    // Return all numbers of an accessor (an index in json["accessors"]) as one list. Floats() converts normalised integers to
    // fractions: a byte of 255 becomes 1.
    std::vector<float> Floats(int64_t accessor) const;
    std::vector<uint32_t> Integers(int64_t accessor) const;
    // Points() returns points or normals in our space. Triangles() returns three vertex indices for each triangle, clockwise
    // when seen from outside.
    std::vector<Vec3> Points(int64_t accessor) const;
    std::vector<uint32_t> Triangles(int64_t accessor) const;

private:
    void Take(std::string_view all);
    template <class T, class Take> std::vector<T> Read(int64_t accessor, Take take) const;
    std::string_view View(int64_t view) const;
    std::string bytes;                               // the file's content if it was passed as a string
    std::shared_ptr<const std::string_view> file;    // the file's content if Open() has mapped it into memory
};

inline Vec3 FromGltf(Vec3 v) { return {-v.x, v.y, v.z}; }
inline Quat FromGltf(Quat q) { return Quat(q.w, q.x, -q.y, -q.z); }
inline Mat4 FromGltf(Mat4 m) {
    Mat4 mirror(1);
    mirror[0][0] = -1;
    return mirror * m * mirror;
}

}  // namespace engine
