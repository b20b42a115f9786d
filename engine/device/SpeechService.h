#pragma once

#include "device/PlatformSystem.h"

namespace engine {

// Adds the plug-in's speech service to `requests`. The service scores how well a child reads a line aloud. No microphone is
// used: phone.answers["microphone"] is the text that the child has read. The best score is the `rank` in the game's request to
// start. If this text contains only half of the line's letters in the correct order, the score is half of it.
void AddSpeechService(std::map<std::string, PlatformSystem::Request>& requests);

}  // namespace engine
