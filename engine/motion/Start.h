#pragma once

namespace engine {

// Adds animators to the frame loop, and registers this room's file types. Call it once, when the program starts.
void StartMotion();

}  // namespace engine
