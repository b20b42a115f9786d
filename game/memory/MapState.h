#pragma once

#include "memory/Prelude.h"

namespace police {

// The stages of the city map. Before a scene loads the map, the scene sets MapMemory::mapState to the stage in which the map
// begins.
enum class MapState { StartAnima, Idle, Talk, LostThingsComplete, TrafficComplete, LosePetComplete, StealComplete, None };

// The state of the city map that remains when its scene closes. ControlMap, the map's main class, derives from it.
struct MapMemory {
    inline static MapState mapState = MapState::StartAnima;
};

}  // namespace police
