#pragma once

#include <string>
#include <vector>

namespace content {

// Build the sources that README.md describes. Each function returns an OGG file at the level of its kind, and always the same
// bytes for the same source. Errors name file and line.
std::string BuildMusic(const std::string& file);     // *.abc
std::string BuildEffect(const std::string& file);    // *.sound

// A line of a voices.tsv.
struct VoiceLine {
    std::string id, speaker, text;
    double longest = 0;              // maximum, in seconds
    std::string english, arabic;     // for the subtitles
    int line = 0;
};
std::vector<VoiceLine> ReadVoices(const std::string& file);
int Syllables(const std::string& text);    // the number of Chinese characters
struct Comments { std::string speaker, text; };            // of a recording
Comments CommentsOf(const std::string& recording);
bool IsRecorded(const VoiceLine& line, const std::string& recording);    // whether its comments match the line
std::string BuildVoice(const std::string& file, const VoiceLine& line, const std::string& recording,
                       const std::string& speakers, const std::string& readings);

}  // namespace content
