#include "sounds/BuildSound.h"

#include <fmt/format.h>

#include <cmath>
#include <cstring>

#include "base/Files.h"
#include "base/Text.h"
#include "source/Run.h"
#include "source/Yaml.h"

namespace content {
namespace {

constexpr double VoiceLevel = -20, EffectLevel = -24, MusicLevel = -34;    // dB RMS

std::vector<std::string> Words(std::string_view text) {
    std::vector<std::string> words;
    for (const std::string& word : Split(text, ' '))
        if (!word.empty()) words.push_back(word);
    return words;
}

double Length(const std::string& wav) {
    double seconds = 0;
    ParseNumber(Trim(Run({"soxi", "-D", wav})), seconds);
    return seconds;
}

// Brings a sound to its level, without ever clipping, and gives it the short silence that players cut from the end.
std::string Finish(const std::string& file, const TemporaryFolder& folder, const std::string& wav, double level, bool loop) {
    std::string raw = Run({"sox", wav, "-t", "f32", "-c", "1", "-"});
    double sum = 0, peak = 0;
    size_t count = raw.size() / 4, heard = 0;
    for (size_t i = 0; i < count; i++) {
        float sample;
        std::memcpy(&sample, raw.data() + i * 4, 4);
        peak = std::max(peak, std::abs(double(sample)));
        if (std::abs(sample) > 0.003f) sum += double(sample) * sample, heard++;    // pauses do not count
    }
    if (!heard) throw SourceError(file, 1, "nothing can be heard");
    double gain = level - 10 * std::log10(sum / double(heard));
    gain = std::min(gain, -1 - 20 * std::log10(peak));
    std::vector<std::string> command = {"sox", wav, "-C", "4", folder / "out.ogg", "gain", std::to_string(gain)};
    if (!loop) command.insert(command.end(), {"pad", "0", "0.06"});
    Run(command);
    return ReadFile(folder / "out.ogg");
}

}  // namespace

// --- Voices ---

std::vector<VoiceLine> ReadVoices(const std::string& file) {
    std::vector<VoiceLine> lines;
    int number = 0;
    for (const std::string& line : Split(ReadFile(file), '\n')) {
        number++;
        if (Trim(line).empty() || line[0] == '#') continue;
        std::vector<std::string> cells = Split(line, '\t');
        double longest;
        if (cells.size() != 4 || !ParseNumber(cells[2], longest)) throw SourceError(file, number, "a line is: id, speaker, longest seconds, text");
        lines.push_back({cells[0], cells[1], cells[3], longest, number});
    }
    return lines;
}

std::string BuildVoice(const std::string& file, const VoiceLine& line, const std::string& speakersFile) {
    Data speakers = ReadYaml(speakersFile);
    const Data* speaker = speakers.Find(line.speaker);
    if (!speaker) throw SourceError(file, line.line, "there is no speaker " + line.speaker);
    std::string phonemes = Run({"espeak-ng", "-v", "cmn-latn-pinyin", "-x", "-q", line.text});
    if (phonemes.find("(en)") != std::string::npos) throw SourceError(file, line.line, "would be spoken as English letters: " + line.text);
    TemporaryFolder folder;
    auto whole = [&](const char* name, int64_t otherwise) { return std::to_string((*speaker)[name].Integer(otherwise)); };
    Run({"espeak-ng", "-v", "cmn-latn-pinyin", "-s", whole("rate", 200), "-p", whole("pitch", 60), "-a", "120", "-w", folder / "raw.wav", line.text});
    // Brighter and rounder than a machine: formants moved with the pitch, harshness taken out, a breath of room.
    std::vector<std::string> command = {"sox", folder / "raw.wav", "-r", "32000", "-c", "1", folder / "voice.wav", "silence", "1", "0.01", "0.5%"};
    if ((*speaker).Has("shift")) command.insert(command.end(), {"speed", ToText((*speaker)["shift"].Number(1))});
    if ((*speaker).Has("tempo")) command.insert(command.end(), {"tempo", "-s", ToText((*speaker)["tempo"].Number(1))});
    for (const std::string& word : Words("highpass 110 equalizer 3200 1.2q -5 equalizer 220 1q 3 lowpass 9500 compand 0.01,0.15 6:-40,-24,-14 -2 reverb 12 40 30")) command.push_back(word);
    Run(command);
    Run({"sox", folder / "voice.wav", folder / "cut.wav", "reverse", "silence", "1", "0.01", "0.4%", "fade", "0.03", "reverse", "fade", "0.005"});
    double seconds = Length(folder / "cut.wav");
    if (seconds > line.longest) throw SourceError(file, line.line, fmt::format("takes {:.1f} s, longer than {} s: {}", seconds, line.longest, line.text));
    return Finish(file, folder, folder / "cut.wav", VoiceLevel, false);
}

// --- Music ---

std::string BuildMusic(const std::string& file) {
    std::string text = ReadFile(file);
    double loop = 0;
    size_t mark = text.find("%%loop ");
    if (mark != std::string::npos) {
        std::string number(Trim(text.substr(mark + 7, text.find('\n', mark) - mark - 7)));
        if (!ParseNumber(number, loop)) throw SourceError(file, 1, "%%loop takes seconds");
        // Two rounds, of which the second is cut out: the ring of its own end lies under its beginning.
        size_t body = text.find("\nK:");
        body = text.find('\n', body + 1) + 1;
        std::string notes = text.substr(body);
        if (notes.find("V:") == std::string::npos) text += notes;
        else {
            std::string twice;    // voice by voice
            for (size_t at = notes.find("V:"); at != std::string::npos;) {
                size_t next = notes.find("\nV:", at);
                std::string voice = notes.substr(at, next == std::string::npos ? next : next + 1 - at);
                size_t start = voice.find('\n') + 1;
                std::string played, set;
                for (const std::string& line : Split(voice.substr(start), '\n')) (line.starts_with("%%") ? set : played) += line + "\n";
                twice += voice.substr(0, start) + set + played + played;
                at = next == std::string::npos ? next : next + 1;
            }
            text = text.substr(0, body) + twice;
        }
    }
    TemporaryFolder folder;
    WriteFile(folder / "tune.abc", text);
    std::string said = Run({"abc2midi", folder / "tune.abc", "-silent", "-o", folder / "tune.mid"});
    if (said.find("Error") != std::string::npos) throw SourceError(file, 1, said);
    Run({"fluidsynth", "-ni", "-q", "-r", "44100", "-g", "0.6", "-F", folder / "tune.wav", "/usr/share/sounds/sf2/FluidR3_GM.sf2", folder / "tune.mid"});
    bool effect = text.find("%%sound") != std::string::npos;    // a jingle or a bell, as loud as effects are
    if (loop > 0) Run({"sox", folder / "tune.wav", folder / "cut.wav", "trim", ToText(loop), ToText(loop)});
    else Run({"sox", folder / "tune.wav", folder / "cut.wav", "reverse", "silence", "1", "0.01", "0.2%", "reverse", "silence", "1", "0.005", "0.3%"});
    return Finish(file, folder, folder / "cut.wav", effect ? EffectLevel : MusicLevel, loop > 0);
}

// --- Effects ---

std::string BuildEffect(const std::string& file) {
    TemporaryFolder folder;
    std::vector<std::string> mix = {"sox"}, effects;
    int layers = 0, number = 0;
    bool loop = false;
    for (const std::string& whole : Split(ReadFile(file), '\n')) {
        number++;
        std::string line(Trim(whole.substr(0, whole.find('#'))));
        if (line.empty()) continue;
        std::vector<std::string> words = Words(line);
        std::string kind = words[0];
        words.erase(words.begin());
        if (kind == "layer") {
            std::string layer = folder / ("layer" + std::to_string(layers++) + ".wav");
            std::vector<std::string> command = {"sox", "-R", "-n", "-r", "44100", "-c", "1", layer};
            command.insert(command.end(), words.begin(), words.end());
            try {
                Run(command);
            } catch (const std::exception& exception) {
                throw SourceError(file, number, exception.what());
            }
            mix.push_back(layer);
        } else if (kind == "effects") {
            effects = words;
        } else if (kind == "loop") {
            loop = true;
        } else {
            throw SourceError(file, number, "a line begins with layer, effects or loop");
        }
    }
    if (!layers) throw SourceError(file, 1, "a sound needs a layer");
    if (layers > 1) mix.insert(mix.begin() + 1, "-m");
    mix.push_back(folder / "mix.wav");
    mix.insert(mix.end(), effects.begin(), effects.end());
    Run(mix);
    return Finish(file, folder, folder / "mix.wav", EffectLevel, loop);
}

}  // namespace content
