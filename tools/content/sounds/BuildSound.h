#pragma once

#include <string>
#include <vector>

namespace content {

// A line of a voices.tsv: id, speaker, longest seconds, what is said. Chinese is spoken; a word that would be misread
// stands in pinyin: 我在yin2hang2门口.
struct VoiceLine {
    std::string id, speaker, text;
    double longest = 0;
    int line = 0;
};
std::vector<VoiceLine> ReadVoices(const std::string& file);

// Each gives the bytes of an OGG file at the loudness of its kind, and throws with file and line.
std::string BuildVoice(const std::string& file, const VoiceLine& line, const std::string& speakers);
std::string BuildMusic(const std::string& file);      // *.abc; "%%loop 19.2" makes it a loop of so many seconds
std::string BuildEffect(const std::string& file);     // *.sound: "layer" lines of sox, mixed; then "effects"

}  // namespace content
