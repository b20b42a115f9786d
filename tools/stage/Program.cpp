/*
 * Drives the game on a simulated clock and checks what it did. Start turns the settings into
 * engine state and attaches callbacks to the mixer, the plugin and the log, which append to notes
 * with the simulated time. Load and Run advance through Frame, which moves the clocks before it
 * lets the world run; Frame throws if Start has not come first. Holds compares a condition with
 * the live state or, for events, with notes through FindNote, which keeps its place in searched
 * from one call to the next.
 */
#include "stage/Program.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <ctime>
#include <filesystem>

#include "app/Game.h"
#include "base/Log.h"
#include "base/Random.h"
#include "base/Text.h"
#include "base/Threads.h"
#include "core/VelmoCfg.h"
#include "data/Json.h"
#include "data/Preferences.h"
#include "device/Phone.h"
#include "device/Plugin.h"
#include "sound/Mixer.h"
#include "stage/Sight.h"
#include "view/Camera.h"
#include "world/World.h"

namespace stage {
namespace {

// "2026-12-24" (at 10:00) or "2026-12-24 15:30", local time of the phone. Returns milliseconds since 1970.
int64_t ReadDate(const std::string& text) {
    tm parts{};
    // The hour stays 10 when the text has only a date. With -1, mktime works out itself whether
    // daylight saving time applies.
    parts.tm_hour = 10;
    parts.tm_isdst = -1;
    const char* end = strptime(text.c_str(), "%Y-%m-%d", &parts);
    // Here *end is the first character not yet read: a bare date leaves none and skips this step,
    // while " 15:30" is read on. Text left over after that is an error.
    if (end && *end) end = strptime(end, " %H:%M", &parts);
    if (!end || *end) throw PlayError("the date must look like 2026-12-24 or 2026-12-24 15:30, not " + text);
    return int64_t(mktime(&parts)) * 1000;
}

const std::string Asked = "answer ";    // key prefix of the settings that are answers

// Zero is refused too: Start divides by the rate.
int ReadWhole(const std::string& text, const char* what) {
    int64_t number;
    if (!ParseNumber(text, number) || number <= 0) throw PlayError(fmt::format("{} must be an integer above 0, not {}", what, text));
    return int(number);
}

float ReadSeconds(const std::string& text) {
    double seconds;
    if (!ParseNumber(text, seconds)) throw PlayError("load must be a time in seconds, not " + text);
    return float(seconds);
}

}  // namespace

void Program::Start() {
    auto setting = [&](const char* key, const char* otherwise) {
        auto known = settings.find(key);
        return known == settings.end() ? std::string(otherwise) : known->second;
    };
    // This path always leads to the current working directory. A copy of the running game changes that directory, and so
    // saves separately, though the game still uses the same paths.
    EngineOptions game = TheGame();
    game.save = "/proc/self/cwd/save";
    AwaitWorkers();
    StartEngine(game);
    phone.SetTimeZone("CST-8");
    phone.metaData.Set("UMENG_CHANNEL", setting("channel", "A018"));
    phone.language = setting("language", "zh");
    phone.debugBuild = setting("debug", "false") == "true";
    // ReadDate takes the text as local time, so the time zone must be set before.
    clocks.milliseconds = ReadDate(setting("date", "2026-06-01"));
    // Answer writes to settings during this loop. That is allowed because the key exists already:
    // the value is replaced, nothing is inserted, and the iterators stay valid.
    for (const auto& [key, value] : settings)
        if (key.starts_with(Asked)) Answer(key.substr(Asked.size()), value);
    frame = 1.0f / float(ReadWhole(setting("rate", "60"), "rate"));
    // A load shorter than a frame, such as the default 0, counts as one frame.
    load = std::max(frame, ReadSeconds(setting("load", "0")));
    Resize(setting("size", "1280x720"));
    screen.Fit(width, height, true);
    chance.Seed(uint64_t(ReadWhole(setting("seed", "1"), "seed")));

    // The name of a clip may be its key: "am://police/Voice/01001".
    mixer.onBegan = [this](const AudioClip& clip) {
        // Without a slash rfind gives npos, and npos + 1 is 0, so the whole name is kept.
        notes.push_back({Question::Heard, clip.name.substr(clip.name.rfind('/') + 1), seconds});
        if (engineLog.printing) fmt::print("heard {}\n", notes.back().text);
    };
    plugin.onCall = [this](const std::string& call) { notes.push_back({Question::Sent, call, seconds}); };
    engineLog.Listen([this](const LogLine& line) {
        bool fault = line.type == LogType::Exception;
        // Exceptions get their own kind, so that Faults can list them; FindNote still accepts them
        // as log lines.
        notes.push_back({fault ? Question::Faults : Question::Said, line.text, seconds});
    });
    if (settings.contains("config")) quillo::VelmoCfg::Reload("[app]\n" + settings["config"]);
    scenes.beforeEntry = [this](Object& root) {
        // The |= keeps a setting done when a later root in the same frame has no such field. Frame
        // removes the finished ones afterwards.
        for (StageSetting& setting : stageSettings) setting.done |= WriteValue(setting.thing, setting.value, &root) > 0;
    };
    for (StageSetting& setting : stageSettings) {    // static fields exist already
        const FieldInfo* field = types.Find(setting.thing.type)->Field(setting.thing.member);
        if (field && field->isStatic) setting.done = WriteValue(setting.thing, setting.value) > 0;
    }
    startUp = game.startUp;
    // Set last: if a bad setting throws above, Frame still refuses to run.
    running = true;
}

void Program::Answer(const std::string& request, std::string answer) {
    // Keeps the text as given, with $data not yet replaced, so that Start can pass it through here
    // again and fill in the folder that is valid then.
    settings[Asked + request] = answer;
    answer = Replace(answer, "$data", resources.folder);
    try {
        phone.answers[request] = ParseJson(answer);
    } catch (const FormatException&) {
        phone.answers[request] = answer;    // plain text
    }
}

void Program::Load(const std::string& scene) {
    if (!scenes.Exists(scene)) throw PlayError("there is no scene " + scene);
    // Any scene but the first start scene waits until startUp returns true, with frames running
    // meanwhile. Without a startUp function there is no wait.
    if (scene != scenes.startScenes.at(0))
        while (startUp && !startUp()) Frame();
    scenes.Load(scene);
    Frame();
}

// Stores the size without touching the screen, which takes it at the next Fit: in Start or in the
// next frame that is shown.
void Program::Resize(const std::string& size) {
    const std::vector<std::string> sides = Split(size, 'x');
    if (sides.size() != 2) throw PlayError("size must look like 1280x720, not " + size);
    width = ReadWhole(sides[0], "width");
    height = ReadWhole(sides[1], "height");
}

// CPU time of this thread so far, in milliseconds.
static double ThreadTime() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) * 1e-6;
}

void Program::End() {
    // The exchange makes a second call, or one before Start, do nothing.
    if (!std::exchange(running, false)) return;
    ended = true;
    EndEngine();
}

void Program::Frame() {
    if (!running && !ended) throw PlayError("the program has not been started");
    bool isShown = running && !IsAway();
    // Two frames take longer: the one in which the scene loads, and its first one, in which its objects are created.
    bool isNew = isShown && scenes.IsChanging();
    // The exchange stands first so that it runs in either case. If the scene changes in frame 10,
    // frame 10 is long through isNew and frame 11 through the remembered flag; frame 12 has the
    // normal length again.
    float length = std::exchange(hasNewScene, isNew) || isNew ? load : frame;
    seconds += length;
    // Adds the difference of two rounded totals, so that rounding errors do not pile up. At 60
    // frames per second the totals 16.7, 33.3 and 50 give steps of 17, 16 and 17 ms.
    clocks.milliseconds += int64_t(std::lround(seconds * 1000)) - int64_t(std::lround((seconds - length) * 1000));
    if (isShown) {
        screen.Fit(width, height, isNew);
        double before = ThreadTime();
        world.Frame(length);
        cost = float(ThreadTime() - before);
        // Settings that found their field are dropped, so a later scene does not get them again.
        // The others keep waiting.
        std::erase_if(stageSettings, [](const StageSetting& setting) { return setting.done; });
        if (world.Quitting()) End();
    }
    if (afterFrame) afterFrame();
}

void Program::Run(float span) {
    // Rounds to whole frames, but a span above 0 gives at least one: at 60 frames per second, 0.03
    // s is 1.8 and runs 2 frames, and 0.005 s runs 1. Long frames count as one too, so more time
    // than the span can pass.
    for (long frames = std::max(std::lround(span / frame), span > 0 ? 1L : 0L); frames > 0; frames--) Frame();
}

std::vector<std::string> Program::LastLogLines(size_t count) const {
    std::vector<std::string> lines;
    // Collects from the newest line backwards until there are enough, then restores the order of
    // time.
    for (size_t i = notes.size(); i > 0 && lines.size() < count; i--)
        if (notes[i - 1].kind == Question::Said || notes[i - 1].kind == Question::Faults)
            lines.push_back(fmt::format("{:6.1f} s  {}", notes[i - 1].at, notes[i - 1].text));
    std::reverse(lines.begin(), lines.end());
    return lines;
}

std::string Program::Faults() const {
    std::string all;
    for (const Note& note : notes)
        if (note.kind == Question::Faults) all += (all.empty() ? "" : "\n    ") + note.text;
    return all;
}

// Looks for the first unused note that fits, from searched.from on. If none fits, `found` quotes
// the last note of the right kind, which shows what came instead.
bool Program::FindNote(const Question& question, std::string& found) {
    found = "there was none";
    for (size_t i = searched.from; i < notes.size(); i++) {
        const Note& note = notes[i];
        bool kind = note.kind == question.kind || (question.kind == Question::Said && note.kind == Question::Faults);
        if (!kind || std::find(searched.used.begin(), searched.used.end(), i) != searched.used.end()) continue;
        found = fmt::format("the last was \"{}\"", note.text);
        // A sound must match by its whole name, in upper or lower case; for log lines and calls a
        // part of the text is enough.
        bool same = question.kind == Question::Heard ? Lower(note.text) == Lower(question.wanted)
                                                     : note.text.find(question.wanted) != std::string::npos;
        if (!same) continue;
        // A match makes the negated condition fail in Holds, so the note is not used up.
        if (question.negated) return true;
        // The note cannot match twice. The search then starts at the first note of the same frame:
        // with A at 1.0 s and B and C at 2.0 s, matching C leaves B to be found but not A.
        searched.used.push_back(i);
        while (notes[searched.from].at < note.at) searched.from++;    // events of one frame have no order
        return true;
    }
    return false;
}

bool Program::Holds(const Question& question, std::string& found) {
    bool holds = false;
    switch (question.kind) {
        case Question::Scene:
            found = scenes.Active().empty() ? "no scene is there" : "the scene is " + scenes.Active();
            // Any loaded scene counts, though `found` names the active one.
            for (const auto& scene : scenes.All()) holds |= scene->name == question.wanted;
            break;
        case Question::Seen:
            found = "there is none in the scene";
            for (Ref<Object> object : FindObjects(question.thing)) {
                Sight sight = FindSeen(*object);
                found = sight.point ? "it is seen" : sight.why;
                // One object in sight is enough. Otherwise `found` keeps the reason for the last
                // one tried.
                if ((holds = sight.point.has_value())) break;
            }
            break;
        case Question::Value: {
            std::vector<std::string> values = ReadValues(question.thing);
            found = values.empty() ? "there is no " + question.thing.type + " in the scene" : "it is " + Join(values, " and ");
            // With several objects one equal value is enough, so the negated condition demands
            // that none has it.
            for (const std::string& value : values) holds |= SameValue(value, question.wanted);
            break;
        }
        case Question::Preference:
            found = preferences.HasKey(question.key) ? "it is " + preferences.AsText(question.key) : "there is none";
            // A missing preference equals nothing, not even empty text, so its negated condition
            // holds.
            holds = preferences.HasKey(question.key) && SameValue(preferences.AsText(question.key), question.wanted);
            break;
        case Question::Faults:
            // Faults count from the whole run; SearchFromHere does not hide earlier ones.
            holds = engineLog.Faults() == 0;
            found = holds ? "there is none" : Faults();
            break;
        default: holds = FindNote(question, found);
    }
    return holds != question.negated;
}

}  // namespace stage
