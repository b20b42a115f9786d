#pragma once

namespace engine {

// Adds sounds to the frame loop, and registers the file types of engine/sound. Call it once, when the program starts.
void StartSound();

}  // namespace engine
