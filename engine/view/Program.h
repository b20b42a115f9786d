#pragma once

#include <epoxy/gl.h>

#include <string>

#include "base/Maths.h"

namespace engine {

// Features of a surface's shader. Each combination is a separate program.
enum Feature : unsigned {
    Lit = 1,        // lit by the scene's light
    Full = 2,       // lit per pixel, with nine shadow samples; without Full: lit per vertex, with one shadow sample
    Skinned = 4,    // deformed by bones
    Textured = 8,
    CutOut = 16,        // skips pixels with an alpha below `cutOff`
    Blob = 32,          // drawn as a soft rounded rectangle
    Shell = 64,         // pushed outwards along the normals, for the rim of Glow
    Glass = 128,        // transparent except for highlights
    DepthOnly = 256,    // writes no colours, only depth, for the shadow map
};

// A shader program. Values that differ between surfaces are uniforms; the others are in the uniform block `View`.
class Program {
public:
    // `corners` and `pixels` are the code of the vertex and the fragment shader. `defines` is put before both.
    Program(const std::string& defines, const char* corners, const char* pixels);
    static Program For(unsigned features);    // `features`: a sum of Feature values

    void Use() const { glUseProgram(name); }
    int At(const char* value) const { return glGetUniformLocation(name, value); }

    int toWorld, tint, area, cutOff, push;    // locations of uniforms; -1: not in this program

private:
    GLuint name;
};

// The contents of the uniform block `View`; types and order must match the shader code.
struct ViewBlock {
    Mat4 toClip{1}, toShadow{1};
    Vec4 eye{0}, toSun{0}, sun{0}, sky{0}, ground{0}, rim{0};
    Vec4 haze{0};         // Light::haze and hazeShare
    Vec4 hazeReach{0};    // Light::hazeFrom and hazeDepth
    Vec4 shade{0, 0, 0, 1};    // xyz: sunlight that remains in a shadow; w: strength of the meshes' occlusion
};
constexpr unsigned ViewBinding = 0, PoseBinding = 1;
constexpr int MostBones = 256;    // a vertex stores bone numbers as bytes

}  // namespace engine
