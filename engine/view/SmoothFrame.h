#pragma once

namespace engine {

// A framebuffer for smooth edges. It has four samples for each pixel; End() averages them.
class SmoothFrame {
public:
    ~SmoothFrame();
    unsigned Begin(int width, int height);    // returns the framebuffer to draw into
    void End(unsigned into);                  // copies the result into a framebuffer of the same size, 8 bits a channel

private:
    unsigned frame = 0, colour = 0, depth = 0;
    int width = 0, height = 0;
};

}  // namespace engine
