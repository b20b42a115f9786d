#pragma once

#include "device/PlatformSystem.h"

namespace engine {

// Adds the plug-in's speech service to `requests`. The service scores how well a child reads a line aloud. No microphone is
// used: phone.answers["microphone"] is the text that the child has read. The score is the fraction of the line's letters that
// this text contains in the correct order, times `rank`: the best possible score, which the game sends with the line.
void AddSpeechService(std::map<std::string, PlatformSystem::Request>& requests);

}  // namespace engine
