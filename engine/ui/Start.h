#pragma once

namespace engine {

// Adds touch events and UI drawing to the frame loop. Call it once, when the program starts.
void StartUI();

}  // namespace engine
