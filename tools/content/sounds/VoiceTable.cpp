#include "sounds/VoiceTable.h"

#include <fmt/format.h>

#include <filesystem>
#include <map>
#include <set>

#include "base/Text.h"
#include "sounds/BuildSound.h"
#include "sounds/Recording.h"
#include "source/Yaml.h"

namespace content {

namespace fs = std::filesystem;

std::string TellVoices(const std::string& root, const std::string& built) {
    struct Sum {
        int lines = 0;
        double seconds = 0, syllables = 0, pitch = 0, level = 0;
    };
    std::map<std::string, Sum> speakers;
    std::set<fs::path> recordings, taken;
    std::string told = "seconds of at most  syl/s   Hz     dB  by       speaker       id          text\n";
    for (const char* storey : {"game", "product"})
        for (const auto& entry : fs::recursive_directory_iterator(fs::path(root) / storey)) {
            std::string file = entry.path();
            if (file.ends_with(".voice.ogg")) recordings.insert(entry.path());
            if (entry.path().filename() != "voices.tsv") continue;
            fs::path folder = built + file.substr(file.find("/content/") + 8);
            for (const VoiceLine& line : ReadVoices(file)) {
                Recording voice = Recording::Read(folder.replace_filename(Lower(line.id) + ".ogg"));
                double seconds = voice.Seconds() - Tail, syllables = Syllables(line.text);
                double pitch = voice.Pitch(), level = voice.Level();
                fs::path recording = entry.path().parent_path() / (line.id + ".voice.ogg");
                bool recorded = IsRecorded(line, recording);
                if (recorded) taken.insert(recording);
                told += fmt::format("{:7.2f} {:8.1f} {:9.1f} {:5.0f} {:6.1f}  {:8} {:13} {:11} {}\n", seconds, line.longest,
                                    syllables / seconds, pitch, level, recorded ? "" : "machine", line.speaker, line.id,
                                    line.text);
                Sum& sum = speakers[line.speaker.substr(0, line.speaker.find(' '))];
                sum.lines++, sum.seconds += seconds, sum.syllables += syllables, sum.pitch += pitch, sum.level += level;
            }
        }
    for (const auto& [speaker, sum] : speakers)
        told += fmt::format("{:10} {:4} lines {:5.1f} syl/s {:5.0f} Hz {:6.1f} dB\n", speaker, sum.lines,
                            sum.syllables / sum.seconds, sum.pitch / sum.lines, sum.level / sum.lines);
    for (const fs::path& recording : recordings)
        if (!taken.contains(recording)) told += fmt::format("{} fits no line\n", recording.lexically_normal().string());
    return told;
}

}  // namespace content
