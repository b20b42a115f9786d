#pragma once

#include "device/PlatformSystem.h"

namespace engine {

// The plug-in's service that listens to a child reading aloud. It opens no microphone: what it hears is the answer that a
// play gives for "microphone". A line's score is the share of its letters that were read, in their order.
void AddSpeechService(std::map<std::string, PlatformSystem::Request>& requests);

}  // namespace engine
