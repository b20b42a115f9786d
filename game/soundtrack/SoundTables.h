#pragma once

#include <string>

namespace police {

// From the names that the game uses to clip keys; "", with a line in the log, for a name that is not there.
struct SceneSound { static std::string Val(const std::string& key); };
struct Voice { static std::string Val(const std::string& key); };
struct BGM { static std::string Val(const std::string& key); };

}  // namespace police
