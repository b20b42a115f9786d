#pragma once

#include <string>
#include <vector>

namespace content {

// What the game is to sound like, written as text: README.md says how. Each function gives the bytes of an OGG file at
// the loudness of its kind, always the same for the same source, and throws with file and line.
std::string BuildMusic(const std::string& file);     // *.abc
std::string BuildEffect(const std::string& file);    // *.sound

// A line of a voices.tsv.
struct VoiceLine {
    std::string id, speaker, text;
    double longest = 0;              // seconds that it may take
    std::string english, arabic;     // what it means, to be read
    int line = 0;
};
std::vector<VoiceLine> ReadVoices(const std::string& file);
int Syllables(const std::string& text);    // as many as it has Chinese characters
struct Comments { std::string speaker, text; };            // of a recording: whose line it is
Comments CommentsOf(const std::string& recording);
bool IsRecorded(const VoiceLine& line, const std::string& recording);    // it says the line's words, by its comments
std::string BuildVoice(const std::string& file, const VoiceLine& line, const std::string& recording,
                       const std::string& speakers, const std::string& readings);

}  // namespace content
