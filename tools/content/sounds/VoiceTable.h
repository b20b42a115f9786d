#pragma once

#include <string>

namespace content {

// Returns a table of all voice lines, for the author. Each line and each speaker has syllables per second (including pauses),
// pitch in Hz and loudness in dB. Lines without a recording are marked; recordings without a line are listed at the end.
// `root` is the project's folder, `built` the folder with the built sounds.
std::string TellVoices(const std::string& root, const std::string& built);

}  // namespace content
