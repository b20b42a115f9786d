#pragma once

namespace engine {

// Adds sounds to the frame loop, and registers this room's file types. Call it once, when the program starts.
void StartSound();

}  // namespace engine
