#pragma once

#include <string>

namespace content {

// Returns a table of all built voice lines, with the averages of each speaker: seconds, syllables per second with pauses, pitch
// in Hz and level in dB. Marks lines without a recording, and lists recordings without a line.
std::string TellVoices(const std::string& root, const std::string& built);

}  // namespace content
