#pragma once

#include "base/Random.h"
#include "core/Singletons.h"
#include "world/World.h"

// Makes the names of engine and framework available in `police`. If `police` declares the same name, its own is used.
namespace police {
using namespace engine;
using namespace quillo;
}  // namespace police
