#pragma once

#include "memory/Prelude.h"

namespace police {

// Seconds that the current camera move and voice take, for what comes after them on the way of the lost ones.
struct ControlStatic {
    inline static float cameraTime = 0, soundNameTime = 0;
    inline static Vec3 m_trafficPosition{0}, firstAnimal{10000, 0, 0}, secondAnimal{10000, 0, 0};
};

}  // namespace police
