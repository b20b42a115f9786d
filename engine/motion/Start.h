#pragma once

namespace engine {

// Adds animators to the frame loop, and registers the readers for animators and clips. Call it once, when the program starts.
void StartMotion();

}  // namespace engine
