#pragma once

#include "memory/Prelude.h"

namespace police {

// For scripts of the lost-way case: seconds that the current camera flight and voice take, and positions.
struct ControlStatic {
    inline static float cameraTime = 0, soundNameTime = 0;
    inline static Vec3 m_trafficPosition{0}, firstAnimal{10000, 0, 0}, secondAnimal{10000, 0, 0};
};

}  // namespace police
