#pragma once

#include <string>
#include <vector>

namespace content {

// BuildMusic, BuildEffect and BuildVoice convert a source to an OGG file, and return its bytes. The same source always gives
// the same bytes. Errors name file and line. tools/content/sounds/README.md describes the sources.
std::string BuildMusic(const std::string& file);     // music, from a *.abc source
std::string BuildEffect(const std::string& file);    // an effect, from a *.sound source

// A line of a voices.tsv source: a sentence that a character speaks.
struct VoiceLine {
    std::string id, speaker, text;
    double longest = 0;              // longest time that the spoken line may take, seconds
    std::string english, arabic;     // translations for the subtitles
    int line = 0;                    // line number in the source
};
std::vector<VoiceLine> ReadVoices(const std::string& file);
int Syllables(const std::string& text);    // number of syllables, which is the number of Chinese characters
// The metadata of a recording: who speaks, and what. In the functions below, `recording` is the path of an audio file.
struct Comments { std::string speaker, text; };
Comments CommentsOf(const std::string& recording);
// True if the recording exists, and speaker and text in its metadata match the line.
bool IsRecorded(const VoiceLine& line, const std::string& recording);
// Uses the recording if it matches the line; otherwise a speech synthesiser speaks the line. `speakers` and `readings` are the
// files with the synthesiser's voices and pronunciations.
std::string BuildVoice(const std::string& file, const VoiceLine& line, const std::string& recording,
                       const std::string& speakers, const std::string& readings);

}  // namespace content
