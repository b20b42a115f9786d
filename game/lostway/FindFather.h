#pragma once

#include "citymap/ReporterMap.h"

namespace police {

// The second half of the case: the ride ends at the hedgehog's father.
struct SpawnManager {
    static void OnSpawnObject();             // places the father and the way to him; the child drives again
};

}  // namespace police
