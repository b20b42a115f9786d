#include <fmt/format.h>

#include <algorithm>
#include <clocale>
#include <cmath>
#include <cwctype>
#include <filesystem>

#include "base/Files.h"
#include "base/Text.h"
#include "sounds/BuildSound.h"
#include "sounds/Recording.h"
#include "source/Run.h"
#include "source/Yaml.h"

namespace content {
namespace {

constexpr double Shortest = 0.2;   // seconds
constexpr const char* Calm = "compand 0.004,0.1 6:-70,-70,-16,-16,0,-10 0 -90 0.004";    // softens loud syllables
constexpr double Breath = -36;    // dB from the loudest sample: quieter than this, a line has ended
constexpr double Echo = 0.2;      // seconds of reverb after the last syllable

// Makes a synthetic voice more natural: fewer sharp frequencies, an even level and the reverb of a small room. With less treble
// it would be hard to understand beside other sounds.
const char* const Colour = "highpass 110 equalizer 3700 0.8q -5 treble 5 7000 0.6s "
                           "compand 0.005,0.12 6:-50,-50,-30,-24,-12,-14,0,-10 reverb 8 60 15 100 4 -8";

// Factors for the voice of a speaker in this mood.
struct Mood {
    const char* name;
    double pitch = 1, width = 1, pace = 1;
};
constexpr Mood moods[] = {{"", 1, 1, 1}, {"glad", 1.09, 1.2, 1}, {"sad", .93, .75, .85}};

constexpr double QuestionRise = 250;    // cents, in the last syllable

// Makes a data folder for espeak-ng, with the speaker as an additional voice.
void AddVoice(const TemporaryFolder& folder, const Data& speaker, const Mood& mood) {
    namespace fs = std::filesystem;
    std::string told = Run({"espeak-ng", "--version"});
    fs::path known(std::string(Trim(told.substr(told.rfind(": ") + 2)))), ours(folder / "espeak-ng-data");
    fs::create_directories(ours / "voices/!v");
    for (const auto& entry : fs::directory_iterator(known))
        if (entry.path().filename() != "voices") fs::create_symlink(entry.path(), ours / entry.path().filename());

    const Data& pitch = speaker["pitch"];
    double low = pitch[size_t(0)].Number(200) * mood.pitch, high = pitch[size_t(1)].Number(400) * mood.pitch;
    std::string voice = fmt::format("language variant\nname speaker\npitch {:.0f} {:.0f}\nconsonants 130 130\n", low,
                                    low + (high - low) * mood.width);
    double share = 100 / speaker["size"].Number(1);
    for (int formant = 0; formant < 9; formant++)    // in small throats, the highest ones would whistle
        voice += fmt::format("formant {} {:.0f} {}\n", formant, share, formant < 6 ? 100 : 30);
    WriteFile((ours / "voices/!v/speaker").string(), voice);
}

// Returns the line spoken by espeak-ng, for lines without a recording.
Recording Speak(const std::string& file, const VoiceLine& line, const std::string& speakers, const std::string& readings) {
    size_t space = std::min(line.speaker.find(' '), line.speaker.size());
    std::string name = line.speaker.substr(0, space), feels(Trim(line.speaker.substr(space)));
    Data known = ReadYaml(speakers);
    const Data* speaker = known.Find(name);
    if (!speaker) throw SourceError(file, line.line, "there is no speaker " + name + " in " + speakers);
    const Mood* mood = std::ranges::find(moods, feels, [](const Mood& mood) { return std::string(mood.name); });
    if (mood == std::end(moods)) throw SourceError(file, line.line, "a speaker is glad or sad, not " + feels);

    std::string text = line.text;
    Data words = ReadYaml(readings);
    for (const auto& [word, reading] : words.Members()) text = Replace(text, word, reading.Text());

    TemporaryFolder folder;
    AddVoice(folder, *speaker, *mood);
    auto say = [&](double wordsAMinute) {
        // Above 50, espeak-ng distorts.
        std::string phonemes = Run({"espeak-ng", "--path=" + (folder / ""), "-v", "cmn-latn-pinyin+speaker", "-a", "50", "-s",
                                    fmt::format("{:.0f}", wordsAMinute), "-x", "-z", "-w", folder / "voice.wav", "--", text});
        if (phonemes.find("(en)") != std::string::npos)
            throw SourceError(file, line.line, "would be read as English; write it in pinyin with tones: " + line.text);
        Recording voice = Recording::Read(folder / "voice.wav");
        voice.Trim();
        return voice;
    };
    // The first attempt measures the line. The next ones approach the pace of the speaker, or a faster one if time is short.
    double syllables = Syllables(line.text), pace = (*speaker)["pace"].Number(3.5) * mood->pace, usual = 190;
    double wanted = std::min(syllables / pace, line.longest - Tail - Echo);
    Recording voice = say(usual);
    if (syllables > 3 || voice.Seconds() > wanted)
        for (int again = 0; again < 2 && std::abs(voice.Seconds() / wanted - 1) > 0.02; again++)
            voice = say(usual = std::clamp(usual * voice.Seconds() / wanted, 80., 400.));

    std::vector<std::string> effects = Words(Colour);
    if (line.text.ends_with("？")) {
        std::string rise = fmt::format("{:.2f},{},0.2", std::max(0., voice.Seconds() - 0.3), QuestionRise);
        effects.insert(effects.begin(), {"bend", rise});
    }
    voice.Pad(0.5);    // for the reverb
    voice.Apply(effects);
    return voice;
}

bool IsSyllable(char32_t letter) { return letter >= 0x4E00 && letter < 0xA000; }    // without Chinese punctuation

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

int Syllables(const std::string& text) {
    std::u32string letters = FromUtf8(text);
    return int(std::ranges::count_if(letters, IsSyllable));
}

Comments CommentsOf(const std::string& recording) {
    Comments comments;
    for (const std::string& comment : Split(Run({"sox", "--info", "-a", recording}), '\n')) {
        size_t value = comment.find('=') + 1;
        if (Lower(comment).starts_with("artist=")) comments.speaker = Trim(comment.substr(value));
        if (Lower(comment).starts_with("title=")) comments.text = comment.substr(value);
    }
    return comments;
}

bool IsRecorded(const VoiceLine& line, const std::string& recording) {
    if (!std::filesystem::exists(recording)) return false;
    static const locale_t everyScript = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    auto words = [](const std::string& text) {    // without punctuation, which nobody hears
        std::u32string letters = FromUtf8(Lower(text));
        std::erase_if(letters, [](char32_t letter) { return !iswalnum_l(wint_t(letter), everyScript); });
        return letters;
    };
    Comments comments = CommentsOf(recording);
    return Lower(comments.speaker) == Lower(line.speaker) && words(comments.text) == words(line.text);
}

std::string BuildVoice(const std::string& file, const VoiceLine& line, const std::string& recording,
                       const std::string& speakers, const std::string& readings) {
    Recording voice = IsRecorded(line, recording) ? Recording::Read(recording) : Speak(file, line, speakers, readings);
    voice.TrimStart();
    voice.TrimEnd(Breath);
    voice.SetLevel(VoiceLevel);
    voice.Apply(Words(Calm));
    voice.SetLevel(VoiceLevel);
    voice.Pad(std::max(Tail, Shortest - voice.Seconds()));
    if (voice.Seconds() > line.longest)
        throw SourceError(file, line.line, fmt::format("takes {:.2f} s, more than {}: {}", voice.Seconds(), line.longest, line.text));
    return voice.ToOgg(line.speaker.substr(0, line.speaker.find(' ')));
}

}  // namespace content
