#pragma once

namespace engine {

// Adds particles and drawing to the frame loop, and registers the file types of engine/view. Call it once, when the program
// starts.
void StartView();

}  // namespace engine
