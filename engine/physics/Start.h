#pragma once

namespace engine {

// Takes the room's part in the frame loop and says how its files are read. Once, when the program starts.
void StartPhysics();

}  // namespace engine
