#include <fmt/format.h>

#include <algorithm>
#include <filesystem>

#include "base/Files.h"
#include "base/Text.h"
#include "sounds/BuildSound.h"
#include "sounds/Recording.h"
#include "source/Run.h"
#include "source/Yaml.h"

namespace content {
namespace {

constexpr double Level = -20;      // dB
constexpr double Shortest = 0.2;   // seconds

// Brings a synthetic voice near to a real one: takes out the buzz and the edge that tire a child's ears, gives back what
// it lacks below and above, evens it out and puts it into a room.
const char* const Colour = "highpass 110 equalizer 480 1q 3 equalizer 1100 1q -5 equalizer 3700 0.8q -10 "
                           "treble 10 7000 0.6s compand 0.005,0.12 6:-50,-50,-30,-24,-12,-14,0,-10 "
                           "reverb 14 60 25 100 8 -4";

// A folder for espeak-ng that holds its own data and one more voice, the speaker's.
void AddVoice(const TemporaryFolder& folder, const Data& speaker) {
    namespace fs = std::filesystem;
    std::string told = Run({"espeak-ng", "--version"});
    fs::path known(std::string(Trim(told.substr(told.rfind(": ") + 2)))), ours(folder / "espeak-ng-data");
    fs::create_directories(ours / "voices/!v");
    for (const auto& entry : fs::directory_iterator(known))
        if (entry.path().filename() != "voices") fs::create_symlink(entry.path(), ours / entry.path().filename());

    const Data& pitch = speaker["pitch"];
    std::string voice = fmt::format("language variant\nname speaker\npitch {} {}\nconsonants 130 130\n",
                                    pitch[size_t(0)].Integer(200), pitch[size_t(1)].Integer(400));
    double share = 100 / speaker["size"].Number(1);
    for (int formant = 0; formant < 9; formant++)    // the highest ones whistle in a small throat
        voice += fmt::format("formant {} {:.0f} {}\n", formant, share, formant < 6 ? 100 : 30);
    WriteFile((ours / "voices/!v/speaker").string(), voice);
}

}  // namespace

std::vector<VoiceLine> ReadVoices(const std::string& file) {
    std::vector<VoiceLine> lines;
    int number = 0;
    for (const std::string& line : Split(ReadFile(file), '\n')) {
        number++;
        if (Trim(line).empty() || line[0] == '#') continue;
        std::vector<std::string> cells = Split(line, '\t');
        double longest;
        if (cells.size() != 6 || !ParseNumber(cells[2], longest) || std::ranges::find(cells, "") != cells.end())
            throw SourceError(file, number, "a line is: id, speaker, longest seconds, text, English, Arabic; with tabs between");
        lines.push_back({cells[0], cells[1], cells[3], longest, cells[4], cells[5], number});
    }
    return lines;
}

std::string BuildVoice(const std::string& file, const VoiceLine& line, const std::string& speakers, const std::string& readings) {
    Data known = ReadYaml(speakers);
    const Data* speaker = known.Find(line.speaker);
    if (!speaker) throw SourceError(file, line.line, "there is no speaker " + line.speaker + " in " + speakers);

    std::string text = line.text;
    Data words = ReadYaml(readings);
    for (const auto& [word, reading] : words.Members()) text = Replace(text, word, reading.Text());

    TemporaryFolder folder;
    AddVoice(folder, *speaker);
    std::string pace = std::to_string((*speaker)["pace"].Integer(200));
    // Louder than 50 it distorts.
    std::string phonemes = Run({"espeak-ng", "--path=" + (folder / ""), "-v", "cmn-latn-pinyin+speaker", "-a", "50", "-s", pace,
                                "-x", "-z", "-w", folder / "voice.wav", "--", text});
    if (phonemes.find("(en)") != std::string::npos)
        throw SourceError(file, line.line, "would be read as English; write it in pinyin with tones: " + line.text);

    Recording voice = Recording::Read(folder / "voice.wav");
    voice.Pad(0.5);    // for the room
    voice.Apply(Words(Colour));
    voice.Trim();
    voice.SetLevel(Level);
    voice.Pad(std::max(Tail, Shortest - voice.Seconds()));
    if (voice.Seconds() > line.longest)
        throw SourceError(file, line.line, fmt::format("takes {:.2f} s, not {}: {}", voice.Seconds(), line.longest, line.text));
    return voice.ToOgg();
}

}  // namespace content
