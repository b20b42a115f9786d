#pragma once

#include "memory/Prelude.h"

namespace police {

// What the city map does when it opens. Other scenes set it (MapMemory::mapState) before they load the map.
enum class MapState { StartAnima, Idle, Talk, LostThingsComplete, TrafficComplete, LosePetComplete, StealComplete, None };

// The state of the city map that remains when its scene closes. ControlMap, the map's main class, derives from it.
struct MapMemory {
    inline static MapState mapState = MapState::StartAnima;
};

}  // namespace police
