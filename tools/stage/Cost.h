#pragma once

#include <map>
#include <string>
#include <vector>

#include "stage/Program.h"

namespace stage {

// What playing costs, and how long the child has to wait.
class Cost {
public:
    void AfterFrame(const Program& program);
    void Print(const Program& program);

private:
    std::vector<float> frames, drawings;    // milliseconds
    float slowest = 0;                      // drawing
    double slowestAt = 0, nextLook = 0, nextDrawing = 1;
    double waitsSince = 0, longestWait = 0, longestFrom = 0;
    std::string longestIn;
    struct InScene {
        float entry = 0;                    // its first frame, in which it is read and made; the slowest of several visits
        std::vector<float> frames;          // all others
        int triangles = 0;                  // in view, at most
        double at = 0;
    };
    std::map<std::string, InScene> byScene;
    std::string scene;                      // the last frame's
};

// Draws what the screen shows now, in a copy: the running program itself never draws, so that it can always be copied.
// Writes it to a file, or only measures: milliseconds a frame.
void DrawPicture(const std::string& file);
void KeepScreen();    // from here on the game itself can draw, too: what it photographs is there. Such a play cannot use `each`
float MeasureDrawing();

}  // namespace stage
