#pragma once

namespace engine {

// Passes the window's events since the last frame to the game: touches, the mouse as finger 0, keys, focus, minimising. While
// the game is in the background, the call blocks, and then returns true. Otherwise it returns false.
bool TakeInEvents();

}  // namespace engine
