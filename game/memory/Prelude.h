#pragma once

#include "base/Random.h"
#include "core/Singletons.h"
#include "world/World.h"

// Names declared in `police` hide the same names of engine and framework.
namespace police {
using namespace engine;
using namespace quillo;
}  // namespace police
