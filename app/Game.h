#pragma once

#include "device/Engine.h"

// The game as every program starts it: the player's from its icon, the stage by a play.
engine::EngineOptions TheGame();
