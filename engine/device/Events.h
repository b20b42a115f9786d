#pragma once

namespace engine {

// Hands on what the window and its user have done since the last frame: the mouse as finger 0, real fingers, keys, a new
// size, being minimised or left. While the game is in the background it waits, and tells afterwards that it did.
bool TakeInEvents();

}  // namespace engine
