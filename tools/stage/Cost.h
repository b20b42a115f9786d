#pragma once

#include <map>
#include <string>
#include <vector>

#include "stage/Program.h"

namespace stage {

// Measures the performance of the game while a play (a test script) runs: frame times, drawing times, and the longest time with
// nothing to touch.
class Cost {
public:
    void AfterFrame(const Program& program);    // call after each frame
    void Print(const Program& program);

private:
    // In milliseconds. `frames`: time of each frame without drawing. `drawings`: time for drawing, measured every five seconds.
    std::vector<float> frames, drawings;
    float slowest = 0;                      // longest drawing time, milliseconds
    double slowestAt = 0, nextLook = 0, nextDrawing = 1;
    double waitsSince = 0, longestWait = 0, longestFrom = 0;
    std::string longestIn;
    struct InScene {
        float entry = 0;    // time of the frame that loads the scene, milliseconds; the longest of several visits
        std::vector<float> frames;          // times of all other frames, milliseconds
        int triangles = 0;                  // most triangles in view in one frame
        double at = 0;                      // when `triangles` was reached, seconds since the start
    };
    std::map<std::string, InScene> byScene;
    std::string scene;                      // the scene of the last frame
};

// DrawPicture draws the current frame into a PNG file. MeasureDrawing returns the time that drawing takes, in milliseconds.
// Both draw in a forked child process, because a process can't be forked any more once it has drawn.
void DrawPicture(const std::string& file);
void KeepScreen();    // lets the game take photos: this process can draw from now on, but can't be forked any more
float MeasureDrawing();

}  // namespace stage
