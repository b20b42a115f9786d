#pragma once

#include <string>
#include <vector>

#include "models/Values.h"
#include "models/Head.h"

namespace content {

// A joint of a skeleton at rest.
struct Joint {
    std::string name;
    std::string called;           // its name in the built file
    int parent = -1;
    Vec3 at{0};                   // from the point between the feet
    Quat turn{1, 0, 0, 0};        // in the world
    Vec3 size{1};                 // also scales all joints below
    std::string choice;           // of joints with the same choice one is visible, initially the first
    bool hidden = false;          // initially
};

// Position, rotation and scale from the parent.
struct Local {
    Vec3 at{0};
    Quat turn{1, 0, 0, 0};
    Vec3 size{1};
};

struct Skeleton {
    std::vector<Joint> joints;
    Vec3 body{1};                 // scale of the figure, compared with the one for which poses are written
    float head = 1;
    int Find(std::string_view name) const;      // -1 if not found
    Mat4 Rest(int joint) const;                 // from the joint to the world
    Local FromParent(int joint) const;          // at rest
    bool Alternatives(int a, int b) const;      // whether they are never visible together
};

// Reads a *.skeleton source with these parameters.
Skeleton ReadSkeleton(const Data& source, const std::string& file, const Values& values);

Head ReadHead(const Data& said);                // the `surface` of a group
// The rotation of a limb: y along it, z as close to `look` as possible.
Quat Limb(Vec3 along, Vec3 look);
// Replaces ± by R on the figure's right side (+x) and by L on its left: "ear R".
std::string OfSide(std::string name, float side);
// Rotations by pitch, yaw and roll in the order written, each around a fixed axis.
Quat ReadTurn(const Data& said);

float Number(const Data& data, float otherwise = 0);
Vec3 Triple(const Data& data, Vec3 otherwise);  // a single number is used for all three

}  // namespace content
