#include "base/Files.h"
#include "base/Text.h"
#include "sounds/BuildSound.h"
#include "sounds/Recording.h"
#include "source/Yaml.h"

namespace content {

constexpr double Ring = 3;       // seconds of silence for reverb to fade out in

std::string BuildEffect(const std::string& file) {
    Recording whole;
    std::vector<std::string> effects;
    double loop = 0, level = SoundLevel;
    int number = 0;
    for (const std::string& text : Split(ReadFile(file), '\n')) {
        number++;
        std::vector<std::string> words = Words(std::string(Trim(text.substr(0, text.find('#')))));
        if (words.empty()) continue;
        std::string kind = words[0];
        words.erase(words.begin());
        try {
            if (kind == "layer") {
                double at = 0;
                if (words.size() > 1 && words[0] == "at") {
                    if (!ParseNumber(words[1], at) || at < 0) throw FormatException("\"at\" needs a time in seconds, from 0 on");
                    words.erase(words.begin(), words.begin() + 2);
                }
                Recording layer;
                layer.Apply(words);
                whole.Mix(layer, at);
            } else if (kind == "effects") {
                effects = words;
            } else if (kind == "loop") {
                if (words.size() != 1 || !ParseNumber(words[0], loop) || loop <= 0)
                    throw FormatException("\"loop\" needs a length in seconds, above 0");
            } else if (kind == "level") {
                if (words.size() != 1 || !ParseNumber(words[0], level) || level >= 0)
                    throw FormatException("\"level\" needs a level in dB, below 0");
            } else {
                throw FormatException("a line begins with layer, effects, loop or level");
            }
        } catch (const std::exception& exception) {
            throw SourceError(file, number, exception.what());
        }
    }
    if (!whole.Frames()) throw SourceError(file, 1, "a sound needs a layer");
    whole.Pad(Ring);
    whole.Apply(effects);
    if (loop > 0) whole.Fold(loop), whole.BeginSoftly();
    else whole.TrimEnd();    // the pause before the first layer stays
    whole.SetLevel(level, Startling);
    if (loop == 0) whole.Pad(Tail);
    return whole.ToOgg();
}

}  // namespace content
