#include "view/SmoothFrame.h"

#include <epoxy/gl.h>

#include "view/Renderer.h"

namespace engine {

SmoothFrame::~SmoothFrame() {
    if (!frame || !renderer.IsOpen()) return;
    glDeleteFramebuffers(1, &frame);
    glDeleteRenderbuffers(1, &colour);
    glDeleteRenderbuffers(1, &depth);
}

unsigned SmoothFrame::Begin(int wide, int high) {
    if (!frame) {
        glGenFramebuffers(1, &frame);
        glGenRenderbuffers(1, &colour);
        glGenRenderbuffers(1, &depth);
    }
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    if (wide == width && high == height) return frame;
    width = wide, height = high;
    glBindRenderbuffer(GL_RENDERBUFFER, colour);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, 4, GL_RGBA8, width, height);
    glBindRenderbuffer(GL_RENDERBUFFER, depth);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, 4, GL_DEPTH_COMPONENT24, width, height);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, colour);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, depth);
    return frame;
}

void SmoothFrame::End(unsigned into) {
    const GLenum unneeded = GL_DEPTH_ATTACHMENT;    // a phone's card need not write it to memory
    glBindFramebuffer(GL_READ_FRAMEBUFFER, frame);
    glInvalidateFramebuffer(GL_READ_FRAMEBUFFER, 1, &unneeded);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, into);
    glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    glBindFramebuffer(GL_FRAMEBUFFER, into);
}

}  // namespace engine
