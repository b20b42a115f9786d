#pragma once

namespace engine {

// Passes on the window's events since the last frame: the mouse as finger 0, touches, keys, focus, minimising. Blocks while
// the game is in the background, and then returns true.
bool TakeInEvents();

}  // namespace engine
