#pragma once

#include "memory/Prelude.h"

namespace police {

// Shared values of the lost-way case. Nothing in the game uses them.
struct ControlStatic {
    inline static float cameraTime = 0, soundNameTime = 0;
    inline static Vec3 m_trafficPosition{0}, firstAnimal{10000, 0, 0}, secondAnimal{10000, 0, 0};
};

}  // namespace police
