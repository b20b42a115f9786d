#pragma once

#include <string>
#include <vector>

#include "models/Values.h"
#include "models/Head.h"

namespace content {

// A joint of a skeleton, in the figure's rest position.
struct Joint {
    std::string name;             // name in the sources
    std::string called;           // name in the built file
    int parent = -1;              // index of the parent joint; -1: none
    Vec3 at{0};                   // position, measured from the point between the figure's feet
    Quat turn{1, 0, 0, 0};        // rotation in world space
    Vec3 size{1};                 // scale of this joint; its child joints are scaled too
    std::string choice;    // only one of the joints with the same `choice` is visible, initially the first; "": always visible
    bool hidden = false;          // true: invisible at first
};

// Position, rotation and scale of a joint, relative to its parent.
struct Local {
    Vec3 at{0};
    Quat turn{1, 0, 0, 0};
    Vec3 size{1};
};

struct Skeleton {
    std::vector<Joint> joints;
    // Scale of the figure's body and of its head, compared with the figure for which the poses are written.
    Vec3 body{1};
    float head = 1;
    int Find(std::string_view name) const;      // index of the joint; -1 if not found
    Mat4 Rest(int joint) const;                 // matrix from the joint's space to world space, in the rest position
    Local FromParent(int joint) const;          // position, rotation and scale relative to the parent, in the rest position
    bool Alternatives(int a, int b) const;      // true if only one of these joints can be visible at a time
};

// Reads a *.skeleton source with these parameters.
Skeleton ReadSkeleton(const Data& source, const std::string& file, const Values& values);

// Reads the shape of a head from the value of the key `surface`.
Head ReadHead(const Data& said);
// Returns the rotation of a limb: its y axis points along `along`, and its z axis as far towards `look` as possible.
Quat Limb(Vec3 along, Vec3 look);
// Replaces "±" in a name by "R" for the figure's right side (side above 0, +x), or "L" for its left: "ear ±" becomes "ear R".
std::string OfSide(std::string name, float side);
// Reads a rotation from the keys `pitch` (about x), `yaw` (about y) and `roll` (about z), in degrees. The rotations follow each
// other in the order of the keys. The axes are fixed: an earlier rotation doesn't turn them.
Quat ReadTurn(const Data& said);

float Number(const Data& data, float otherwise = 0);    // returns `otherwise` if `data` isn't a number
// Reads a list of three numbers. A single number is used for all three; for any other data, returns `otherwise`.
Vec3 Triple(const Data& data, Vec3 otherwise);

}  // namespace content
