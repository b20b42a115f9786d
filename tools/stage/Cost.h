#pragma once

#include <map>
#include <string>
#include <vector>

#include "stage/Program.h"

namespace stage {

// Measures frame times, drawing times, and how long the child has nothing to touch.
class Cost {
public:
    void AfterFrame(const Program& program);
    void Print(const Program& program);

private:
    std::vector<float> frames, drawings;    // milliseconds
    float slowest = 0;                      // drawing, milliseconds
    double slowestAt = 0, nextLook = 0, nextDrawing = 1;
    double waitsSince = 0, longestWait = 0, longestFrom = 0;
    std::string longestIn;
    struct InScene {
        float entry = 0;                    // the frame that loads it; the slowest of several visits
        std::vector<float> frames;          // all other frames
        int triangles = 0;                  // in view, the most in one frame
        double at = 0;                      // when that was, seconds
    };
    std::map<std::string, InScene> byScene;
    std::string scene;                      // of the last frame
};

// Draws the current frame, into a PNG file or only to measure it (milliseconds). A copy of the program does the drawing,
// because a program that has drawn can no longer be copied.
void DrawPicture(const std::string& file);
void KeepScreen();    // lets the game itself draw, so that it can take photos; `each` no longer works then
float MeasureDrawing();

}  // namespace stage
