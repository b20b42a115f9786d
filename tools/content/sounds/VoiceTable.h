#pragma once

#include <string>

namespace content {

// Returns a table of all built voice lines, for the author. For each speaker it has averages: seconds, syllables per second
// including pauses, pitch in Hz and loudness in dB. It marks lines without a recording, and lists recordings without a line.
std::string TellVoices(const std::string& root, const std::string& built);

}  // namespace content
