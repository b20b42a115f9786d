#pragma once

#include <set>
#include <string>

namespace police {

// The names of the game's sounds: SceneSound for effects, Voice for spoken lines, BGM for music. Val returns the path of the
// sound's file for a name; for an unknown name it logs an error and returns "".
using SoundKeys = std::set<std::string, std::less<>>;
struct SceneSound { static const SoundKeys keys; static std::string Val(const std::string& key); };
struct Voice { static const SoundKeys keys; static std::string Val(const std::string& key); };
struct BGM { static const SoundKeys keys; static std::string Val(const std::string& key); };

}  // namespace police
