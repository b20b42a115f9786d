#pragma once

#include <string>
#include <vector>

#include "data/Glb.h"

namespace content {

using namespace engine;

// The corners of a built model in one moment of one of its clips, in the world.
struct PosedModel {
    struct Corner { Vec3 at, normal, colour; float occlusion, gloss, glow, rim; };
    std::vector<Corner> corners;
    std::vector<uint32_t> triangles;

    PosedModel(const Glb& glb, const std::string& clip, float time);    // clip "": at rest
    Vec3 low{1e9f}, high{-1e9f};
};

// Draws on the processor, with the light and shadow of the game, so that a model can be seen on any machine.
class Drawing {
public:
    Drawing(int width, int height);
    // Fills columns from x on with the model as seen from a heading: 0 in front of it, 90 from its right side.
    void Add(const PosedModel& model, int x, int width, float heading, float pitch = 6);
    std::vector<uint32_t> Pixels() const;    // the lowest row first

private:
    static constexpr int Fine = 2;           // samples a pixel, across and up
    int width, height;
    std::vector<Vec3> colours;
    std::vector<float> depths;
};

}  // namespace content
