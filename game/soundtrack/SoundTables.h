#pragma once

#include <set>
#include <string>

namespace police {

// From the names that the game uses to clip keys; "", with a line in the log, for a name that is not there.
using SoundKeys = std::set<std::string, std::less<>>;
struct SceneSound { static const SoundKeys keys; static std::string Val(const std::string& key); };
struct Voice { static const SoundKeys keys; static std::string Val(const std::string& key); };
struct BGM { static const SoundKeys keys; static std::string Val(const std::string& key); };

}  // namespace police
