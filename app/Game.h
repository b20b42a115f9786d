#pragma once

#include "device/Engine.h"

// The engine options of this game, for both programs that start it: `tavik` and `stage`.
engine::EngineOptions TheGame();
