#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <regex>

#include "base/Files.h"
#include "base/Text.h"
#include "sounds/BuildSound.h"
#include "sounds/Recording.h"
#include "source/Run.h"
#include "source/Yaml.h"

namespace content {
namespace {

constexpr const char* SoundFont = "/usr/share/sounds/sf2/FluidR3_GM.sf2";

// Only notes that fit together in any combination.
constexpr bool InScale[] = {true, false, true, false, true, false, false, true, false, true, false, false};    // from C
constexpr int Drums = 10;    // the MIDI channel where each pitch is an instrument

// Returns the length in seconds. Throws if a note is not in the scale.
double Check(const std::string& file, const std::string& midi) {
    double ticks = 0, division = 480, tempo = 500000;    // tempo: microseconds a quarter note
    auto seconds = [&](double at) { return at / division * tempo / 1e6; };
    for (const std::string& event : Split(Run({"mftext", midi}), '\n')) {
        int64_t time = 0, channel = 0, pitch = 0, volume = 0;
        auto number = [&](const char* name, auto& value) {
            size_t at = event.find(name);
            if (at == std::string::npos) return false;
            std::string_view rest = std::string_view(event).substr(at + std::string_view(name).size());
            double found = 0;
            ParseNumber(rest.substr(0, rest.find_first_not_of("0123456789")), found);
            return value = std::decay_t<decltype(value)>(found), true;
        };
        number("division=", division);
        number("quarter-note=", tempo);
        if (!number("Time=", time)) continue;
        ticks = std::max(ticks, double(time));
        bool note = number("chan=", channel) && number("pitch=", pitch) && number("vol=", volume) && volume > 0;
        if (note && channel != Drums && !InScale[size_t(pitch % 12)])
            throw SourceError(file, 1, fmt::format("the note at {:.1f} s is not one of C D E G A", seconds(double(time))));
    }
    // The last event comes a moment after the last bar.
    return seconds(std::floor(ticks / division * 8) * division / 8);
}

}  // namespace

std::string BuildMusic(const std::string& file) {
    TemporaryFolder folder;
    std::string said = Run({"abc2midi", file, "-o", folder / "tune.mid"});
    std::smatch fault;
    if (std::regex_search(said, fault, std::regex("(?:Error|Warning) in line-char (\\d+)-\\d+ : (.*)")))
        throw SourceError(file, std::stoi(fault[1]), fault[2]);
    double seconds = Check(file, folder / "tune.mid");
    Run({"fluidsynth", "-ni", "-q", "-r", std::to_string(Recording::Rate), "-g", "0.6", "-o", "synth.dynamic-sample-loading=1",
         "-F", folder / "tune.wav", SoundFont, folder / "tune.mid"});

    Recording tune = Recording::Read(folder / "tune.wav", 2);
    std::string text = ReadFile(file);
    bool loop = text.find("\n%%loop") != std::string::npos;
    std::smatch level;
    bool asked = std::regex_search(text, level, std::regex("\n%%level (-\\d+)"));
    if (loop) tune.Fold(seconds);
    else tune.Trim();
    tune.SetLevel(asked ? std::stod(level[1]) : loop ? MusicLevel : SoundLevel, Startling);
    if (!loop) tune.Pad(Tail);
    return tune.ToOgg();
}

}  // namespace content
