#pragma once

namespace engine {

// The quality of the picture: the best that the device draws without stuttering.
class Quality {
public:
    // Cheap: lit per vertex; shadows are hard, and moving objects cast none. Full: lit per pixel, with soft shadows and
    // smooth edges.
    enum class Tier { Cheap, Full } tier = Tier::Cheap;
    float resolution = 1;    // size of the cameras' pictures, as a fraction of the screen's width and height

    bool IsFull() const { return tier == Tier::Full; }
    int MostTriangles() const { return IsFull() ? 100000 : 60000; }    // most triangles to draw in a frame

    void Adapt(float seconds);        // adjusts tier and resolution; call once a frame; `seconds`: time that the frame took
    void StayCheap() { best = 2; }    // for devices that are too slow for Full

private:
    int level = 2, best = 4;    // `level`: current step in the list of Adapt(); `best`: highest allowed step
    float usual = 0.016f;       // average seconds a frame
    int sinceStep = 0;          // frames since the last change
};

}  // namespace engine
