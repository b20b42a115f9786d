#pragma once

#include "base/Random.h"
#include "core/Singletons.h"
#include "world/World.h"

// The game's own names hide those of the layers below where they are alike.
namespace police {
using namespace engine;
using namespace quillo;
}  // namespace police
