#pragma once

namespace engine {

// Where cameras draw when edges are to be smooth: four samples a pixel, brought together at the end.
class SmoothFrame {
public:
    ~SmoothFrame();
    unsigned Begin(int width, int height);    // the framebuffer to draw into
    void End(unsigned into);                  // a framebuffer of the same size, 8 bits a channel

private:
    unsigned frame = 0, colour = 0, depth = 0;
    int width = 0, height = 0;
};

}  // namespace engine
