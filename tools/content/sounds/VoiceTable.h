#pragma once

#include <string>

namespace content {

// Returns a table of all voice lines, for the author. For each line and each speaker, it lists syllables per second (including
// pauses), pitch in Hz and loudness in dB. Lines without a recording are marked; recordings without a line are listed at the
// end. `root` is the project's folder, `built` the folder with the built sounds.
std::string TellVoices(const std::string& root, const std::string& built);

}  // namespace content
