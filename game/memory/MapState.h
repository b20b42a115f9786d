#pragma once

#include "memory/Prelude.h"

namespace police {

// What the city map does when it opens. Set before its scene is loaded.
enum class MapState { StartAnima, Idle, Talk, LostThingsComplete, TrafficComplete, LosePetComplete, StealComplete, None };

// State that outlives the city map's scene. ControlMap derives from it.
struct MapMemory {
    inline static MapState mapState = MapState::StartAnima;
};

}  // namespace police
