#pragma once

namespace engine {

// Adds the calls of ContactListeners to the frame loop, and registers the reader for collision meshes. Call once, when the
// program starts.
void StartPhysics();

}  // namespace engine
