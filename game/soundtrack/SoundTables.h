#pragma once

#include <set>
#include <string>

namespace police {

// The names of the game's sounds. Val returns the key of the clip; for an unknown name it logs an error and returns "".
using SoundKeys = std::set<std::string, std::less<>>;
struct SceneSound { static const SoundKeys keys; static std::string Val(const std::string& key); };
struct Voice { static const SoundKeys keys; static std::string Val(const std::string& key); };
struct BGM { static const SoundKeys keys; static std::string Val(const std::string& key); };

}  // namespace police
