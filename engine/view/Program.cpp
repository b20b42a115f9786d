/*
 * Builds OpenGL programs from shared shader code. For() turns a set of feature bits into #define
 * lines, and the constructor puts them before the code, compiles and links both stages, and
 * connects uniform blocks and textures. It also looks up the uniforms' locations once, for later
 * use.
 */
#include "view/Program.h"

#include "base/Log.h"
#include "view/Shaders.h"

namespace engine {
namespace {

GLuint Compile(GLenum kind, const std::string& code) {
    GLuint shader = glCreateShader(kind);
    const char* text = code.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    GLint good = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
    if (!good) {
        char message[2000] = "";
        glGetShaderInfoLog(shader, sizeof message, nullptr, message);
        engineLog.Fault(std::string("a shader does not compile: ") + message);
    }
    return shader;
}

}  // namespace

Program::Program(const std::string& defines, const char* corners, const char* pixels) : name(glCreateProgram()) {
    // GLSL requires #version before everything else. The defines come before the shared code, so
    // that they apply there too.
    std::string head = "#version 300 es\nprecision highp float;\nprecision highp int;\n" + defines + SharedCode;
    for (GLuint shader : {Compile(GL_VERTEX_SHADER, head + corners), Compile(GL_FRAGMENT_SHADER, head + pixels)}) {
        glAttachShader(name, shader);
        // Only marks the shader for deletion; it exists as long as it is attached to the program.
        glDeleteShader(shader);
    }
    glLinkProgram(name);
    GLint good = 0;
    glGetProgramiv(name, GL_LINK_STATUS, &good);
    if (!good) {
        char message[2000] = "";
        glGetProgramInfoLog(name, sizeof message, nullptr, message);
        engineLog.Fault(std::string("a shader does not link: ") + message);
    }
    for (auto [block, binding] : {std::pair("View", ViewBinding), std::pair("Pose", PoseBinding)}) {
        GLuint index = glGetUniformBlockIndex(name, block);
        if (index != GL_INVALID_INDEX) glUniformBlockBinding(name, index, binding);
    }
    // glUniform1i sets values in the program in use, so this one must be current first. The values
    // are texture units.
    Use();
    glUniform1i(At("picture"), 0);
    glUniform1i(At("shadows"), 1);
    toWorld = At("toWorld");
    tint = At("tint");
    area = At("area");
    cutOff = At("cutOff");
    push = At("push");
}

Program Program::For(unsigned features) {
    std::string defines;
    // The position of a name is its bit in `features`, so the order must match the feature
    // constants. The value 5 has bits 0 and 2 and defines LIT and SKINNED.
    const char* names[] = {"LIT", "FULL", "SKINNED", "TEXTURED", "CUT_OUT", "BLOB", "SHELL", "GLASS", "DEPTH_ONLY"};
    for (unsigned i = 0; i < std::size(names); i++)
        if (features >> i & 1) defines += std::string("#define ") + names[i] + "\n";
    // A depth-only pass writes no colour, so an empty pixel shader is enough.
    return Program(defines, CornerCode, features & DepthOnly ? "void main() {}\n" : PixelCode);
}

}  // namespace engine
