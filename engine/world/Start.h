#pragma once

namespace engine {

// Says how templates are read. Once, when the program starts.
void StartWorld();

}  // namespace engine
