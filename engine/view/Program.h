#pragma once

#include <epoxy/gl.h>

#include <string>

#include "base/Maths.h"

namespace engine {

// What a surface asks of its shader; each set of these is a program of its own.
enum Feature : unsigned {
    Lit = 1,        // by the light of the scene; else its colour as it is
    Full = 2,       // per pixel, with nine shadow taps; else per corner, with one
    Skinned = 4,    // bent by bones
    Textured = 8,
    CutOut = 16,        // leaves out what its texture says is clear
    Blob = 32,          // a soft rounded rectangle
    Shell = 64,         // pushed out along its normals
    Glass = 128,        // where it shines it hides what is behind
    DepthOnly = 256,    // for the shadow map
};

// A shader program, with its own values. What all surfaces of a picture share lies in the block View.
class Program {
public:
    Program(const std::string& defines, const char* corners, const char* pixels);
    static Program For(unsigned features);

    void Use() const { glUseProgram(name); }
    int At(const char* value) const { return glGetUniformLocation(name, value); }

    int toWorld, tint, area, cutOff, push;    // where its values go; -1: it has none

private:
    GLuint name;
};

// As the shaders know it: the places of its values are fixed by their order.
struct ViewBlock {
    Mat4 toClip{1}, toShadow{1};
    Vec4 eye{0}, toSun{0}, sun{0}, sky{0}, ground{0}, rim{0};
    Vec4 haze{0};         // colour, share
    Vec4 hazeReach{0};    // from, depth in metres
    Vec4 shade{0, 0, 0, 1};    // what is left of the sun in a shadow; how much the shade in the meshes counts
};
constexpr unsigned ViewBinding = 0, PoseBinding = 1;
constexpr int MostBones = 256;    // as many as a corner's byte can name

}  // namespace engine
