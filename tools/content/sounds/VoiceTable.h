#pragma once

#include <string>

namespace content {

// How every line of the game sounds, measured from what was built last, and then each speaker in the middle: seconds,
// syllables a second with their pauses, pitch in Hz, loudness in dB. Marks the lines that the machine still speaks, and names
// recordings that fit no line. For whoever tunes the voices.
std::string TellVoices(const std::string& root, const std::string& built);

}  // namespace content
