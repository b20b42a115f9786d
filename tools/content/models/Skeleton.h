#pragma once

#include <string>
#include <vector>

#include "models/Values.h"
#include "models/Head.h"

namespace content {

// A joint of a skeleton, where it stands and how it is turned at rest.
struct Joint {
    std::string name;
    std::string called;           // in the built file; the same unless its source says otherwise
    int parent = -1;
    Vec3 at{0};                   // from the ground between the feet
    Quat turn{1, 0, 0, 0};        // in the world
    Vec3 size{1};                 // its own; all below grow with it
    std::string choice;           // of joints with the same choice one is shown at a time, the first at the start
    bool hidden = false;          // at the start
};

// Where something is from what carries it.
struct Local {
    Vec3 at{0};
    Quat turn{1, 0, 0, 0};
    Vec3 size{1};
};

struct Skeleton {
    std::vector<Joint> joints;
    Vec3 body{1};                 // how much wider, higher and deeper than the figure that poses are measured on
    float head = 1;
    int Find(std::string_view name) const;      // -1: none
    Mat4 Rest(int joint) const;                 // from the joint to the world
    Local FromParent(int joint) const;          // at rest
    bool Alternatives(int a, int b) const;      // never seen together
};

// Builds a *.skeleton source with the given parameters.
Skeleton ReadSkeleton(const Data& source, const std::string& file, const Values& values);

Head ReadHead(const Data& said);                // its `surface`
// y along the limb, z as near as can be to where it should look.
Quat Limb(Vec3 along, Vec3 look);
// "ear ±" is "ear R" on the figure's right side, which is +x, and "ear L" on its left.
std::string OfSide(std::string name, float side);
// Turns in the order written: pitch, yaw and roll, each about an axis that stands still.
Quat ReadTurn(const Data& said);

float Number(const Data& data, float otherwise = 0);
Vec3 Triple(const Data& data, Vec3 otherwise);  // one number stands for all three

}  // namespace content
