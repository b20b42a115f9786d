#pragma once

#include "device/PlatformSystem.h"

namespace engine {

// Adds the requests of the plug-in's service that scores how well a child reads a line aloud. It uses no microphone:
// plays (scripted tests) set the text that it hears in phone.answers["microphone"]. The score is the share of the line's
// letters heard in the correct order.
void AddSpeechService(std::map<std::string, PlatformSystem::Request>& requests);

}  // namespace engine
