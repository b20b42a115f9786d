#include "view/ShadowMap.h"

#include <epoxy/gl.h>

#include "view/Renderer.h"

namespace engine {

ShadowMap::~ShadowMap() {
    if (!frame || !renderer.IsOpen()) return;
    glDeleteFramebuffers(1, &frame);
    glDeleteTextures(1, &texture);
}

void ShadowMap::Follow(Vec3 focus, Vec3 toSun, float reach) {
    if (glm::distance(focus, middle) < reach / 8 && toSun == sunFrom && size == reach) return;
    middle = focus;
    sunFrom = toSun;
    size = reach;
    // Its rows follow the world's x axis, as most long edges do: their shadows end in a straight line, not in steps.
    Mat4 view = glm::inverse(Placement(focus, LookRotation(-toSun, glm::cross(-toSun, Vec3(1, 0, 0))), Vec3(1)));
    Mat4 box(1);
    box[0][0] = box[1][1] = 2 / reach;
    box[2][2] = 1 / reach;    // twice as deep, for objects outside whose shadows fall into it
    toMap = box * view;
}

bool ShadowMap::Holds(const Mesh::Box& box) const {
    Vec3 centre = Vec3(toMap * Vec4((box.low + box.high) / 2.0f, 1)), half = (box.high - box.low) / 2.0f;
    glm::mat3 turn(toMap);
    Vec3 reach = glm::abs(turn[0]) * half.x + glm::abs(turn[1]) * half.y + glm::abs(turn[2]) * half.z;
    return glm::all(glm::lessThan(glm::abs(centre) - reach, Vec3(1)));
}

void ShadowMap::Create() {
    glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_DEPTH_COMPONENT16, Size, Size, 0, GL_DEPTH_COMPONENT, GL_UNSIGNED_SHORT, nullptr);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_FUNC, GL_LEQUAL);
    glGenFramebuffers(1, &frame);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, texture, 0);
}

void ShadowMap::Begin() {
    if (!frame) Create();
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glViewport(0, 0, Size, Size);
    glDepthMask(GL_TRUE);
    glClear(GL_DEPTH_BUFFER_BIT);
    glDisable(GL_BLEND);
    glEnable(GL_POLYGON_OFFSET_FILL);
    glPolygonOffset(1.5f, 2);
}

void ShadowMap::End() { glDisable(GL_POLYGON_OFFSET_FILL); }

}  // namespace engine
