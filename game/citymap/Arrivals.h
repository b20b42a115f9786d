#pragma once

#include "citymap/ReporterMap.h"
#include "citymap/TavikControlMap.h"

namespace police {

// Adds the arrival of the case to the officer's car; missing when no case is being played.
Ref<BaseMoveToMap> AddArrival(Object& car, CaseType type);

}  // namespace police
