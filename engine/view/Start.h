#pragma once

namespace engine {

// Adds particles and drawing to the frame loop, and registers this room's file types. Call it once, when the program starts.
void StartView();

}  // namespace engine
