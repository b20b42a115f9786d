#pragma once

namespace engine {

// How finely everything is drawn: as finely as the device can without stuttering.
class Quality {
public:
    // Cheap is lit per corner, with one shadow tap and no shadows of what moves; full per pixel, with soft shadows and
    // smooth edges.
    enum class Tier { Cheap, Full } tier = Tier::Cheap;
    float resolution = 1;    // share of the screen's pixels, a side, that cameras draw

    bool IsFull() const { return tier == Tier::Full; }
    int MostTriangles() const { return IsFull() ? 100000 : 60000; }    // in view at once

    void Adapt(float seconds);        // chooses both by how long the frames take: give each one's time
    void StayCheap() { best = 2; }    // the full light is out of reach: no need to try

private:
    int level = 2, best = 4;    // of Adapt's steps
    float usual = 0.016f;       // seconds a frame
    int sinceStep = 0;          // frames
};

}  // namespace engine
