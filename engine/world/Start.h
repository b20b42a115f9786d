#pragma once

namespace engine {

// Registers the readers for templates, tables and text files. Call once, when the program starts.
void StartWorld();

}  // namespace engine
