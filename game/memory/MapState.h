#pragma once

#include "memory/Prelude.h"

namespace police {

// What the city map does when it comes in; whoever loads it says so beforehand.
enum class MapState { StartAnima, Idle, Talk, LostThingsComplete, TrafficComplete, LosePetComplete, StealComplete, None };

// What outlives the map. Its controller is one of these.
struct MapMemory {
    inline static MapState mapState = MapState::StartAnima;
};

}  // namespace police
