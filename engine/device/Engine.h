#pragma once

#include <string>

namespace engine {

// Starts every room of the engine: what they read, and their part in the frame loop. No window, no loudspeaker yet.
void StartRooms();

// Runs the game until it ends: a window, a loudspeaker, fingers and keys, in real time. False, with the reason, when there
// is no display.
bool RunGame(const std::string& title, std::string& problem);

}  // namespace engine
