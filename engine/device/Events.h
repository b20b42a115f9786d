#pragma once

namespace engine {

// Passes the window's new events to the game: touches, the mouse as finger 0, keys, focus and minimising. Blocks while the game
// is in the background. Returns true if the call has blocked.
bool TakeInEvents();

}  // namespace engine
