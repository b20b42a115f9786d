#pragma once

#include "models/Head.h"
#include "models/Model.h"

namespace content {

// Everyone on two legs: one body, stretched, with a head, a face and clothes of his own. The numbers in the code are those
// of the officer; the source says how somebody differs from him.
class Figure {
public:
    Figure(const Data& said, Model& model);

    void Build();
    Head head;
    Vec3 headCentre{0, 0.90f, 0.01f};
    float headSize = 1;

    // From the officer's measures to this one's.
    Vec3 OnBody(Vec3 at) const { return at * body; }
    Vec3 OnHead(Vec3 fromCentre) const { return headCentre + fromCentre * headSize; }
    Mat4 HeadPlace() const { return Placement(headCentre, Quat(1, 0, 0, 0), Vec3(headSize)); }

    Vec3 body{1, 1, 1};

private:
    void BuildSkeleton();
    void BuildBody();
    void BuildTail();
    void BuildArm(float side);
    void BuildHead();
    void BuildEye(float side);
    void BuildMuzzle();
    void BuildEars();
    void BuildCap();

    int AddJoint(const std::string& name, const std::string& parent, Vec3 at, Quat turn = {1, 0, 0, 0}, Vec3 size = Vec3(1));
    Finish Cloth(const char* colour, const std::string& joint, float gloss = 0.14f) const;
    Colour Named(const char* key, const char* otherwise) const;
    std::string Side(const char* joint, float side) const { return std::string(joint) + (side > 0 ? " R" : " L"); }
    bool Wears(const char* part) const;

    const Data& said;
    Model& model;
    Vec3 muzzleAt{0};    // M, on the head, from its centre
    std::string bodyMesh = "tavik_body", headMesh = "head";
};

Colour FromHex(std::string_view hex);

// y along the limb, z as near as can be to where it should look.
Quat Limb(Vec3 along, Vec3 look);

}  // namespace content
