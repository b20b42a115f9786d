#pragma once

#include <string>

namespace content {

// Returns a text with a table of all voice lines: syllables per second (including pauses), pitch in Hz and loudness in dB. The
// averages of each speaker follow. Lines without a recording are marked; recordings without a line are listed at the end.
// `root` is the project's folder, `built` the folder with the built content.
std::string TellVoices(const std::string& root, const std::string& built);

}  // namespace content
