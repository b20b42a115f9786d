#include "stage/Stage.h"

#include <fmt/format.h>
#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <deque>
#include <filesystem>
#include <thread>

#include "base/Log.h"
#include "base/Random.h"
#include "base/Text.h"
#include "data/Preferences.h"
#include "device/Engine.h"
#include "stage/Bots.h"
#include "stage/Copy.h"
#include "stage/Sight.h"
#include "view/Renderer.h"
#include "world/Clocks.h"

namespace stage {

namespace fs = std::filesystem;

namespace {

constexpr double Patience = 5;    // seconds that a child waits for something to be free

int Cores() { return int(std::max(1u, std::thread::hardware_concurrency())); }

}  // namespace

void Stage::Play(size_t from, size_t to) {
    program.afterFrame = [this] { AfterFrame(); };
    for (size_t i = from; i < to; i += lines[i].inner + 1) {
        const Line& line = lines[i];
        try {
            Do(line, i, to);
        } catch (const std::exception& exception) {
            std::string where = program.IsRunning() ? fmt::format("after {:.1f} s, in the scene {}", program.Seconds(), scenes.Active())
                                : program.HasEnded() ? "after the program's end" : "before the start";
            throw PlayError(fmt::format("{}:{}: {}\n    {}\n    {}", line.file, line.number, line.text, exception.what(), where));
        }
    }
    if (engineLog.Faults()) throw PlayError(fmt::format("{}: the game had faults\n    {}", lines[to - 1].file, program.Faults()));
}

void Stage::Do(const Line& line, size_t index, size_t to) {
    const std::string& verb = line.verb;
    if (verb == "with") {
        program.settings[line.key] = line.value;
        if (line.key == "size" && program.IsRunning()) program.Resize(line.value);
    } else if (verb == "start" || verb == "scene") Start(line, index, to);
    else if (verb == "set") Set(line);
    else if (verb == "answer") program.Answer(line.key, line.value);
    else if (verb == "wait") program.Run(line.seconds);
    else if (verb == "expect") Expect(line);
    else if (verb == "each") Each(line, index);
    else if (verb == "pause") LeaveGame();
    else if (verb == "resume") ReturnToGame();
    else if (verb == "picture") DrawPicture(fs::path(folder) / "pictures" / line.key);
    else if (verb == "quit") {
        program.End();
        if (measures) cost.Print(program);
    } else if (verb == "until" || verb == "bot") {
        goal = &*line.what;
        double end = program.Seconds() + line.within;
        if (verb == "until") {
            reached = program.Holds(*goal, found);
            Wait(end);
        } else {
            auto bot = Bots().find(line.key);
            if (bot == Bots().end()) throw PlayError("there is no bot " + line.key);
            program.SearchFromHere();
            while (!reached && program.Seconds() < end) bot->second(program, hand);
        }
    } else Gesture(line);

    if (goal && !reached) throw PlayError(fmt::format("\"{}\" was not true within {} s: {}", goal->text, line.within, found));
    goal = nullptr;
    reached = false;
}

void Stage::AfterFrame() {
    if (photographs && !renderer.IsOpen()) KeepScreen();
    if (goal && !reached) reached = program.Holds(*goal, found);
    if (measures) cost.AfterFrame(program);
    if (recorder) recorder->AfterFrame(program);
}

void Stage::Wait(double until) {
    while (!reached && program.Seconds() < until) program.Frame();
}

void Stage::Expect(const Line& line) {
    double end = program.Seconds() + line.seconds;
    while (program.Holds(*line.what, found)) {
        if (program.Seconds() >= end) return;
        program.Frame();
    }
    throw PlayError("this is not true: " + found);
}

void Stage::ShowFailure() {
    for (const std::string& line : program.LastLogLines(10)) fmt::print(stderr, "    {}\n", line);
    if (!program.IsRunning()) return;
    fs::path picture = fs::path(folder) / "pictures" / (fs::path(file).stem().string() + "-failed.png");
    try {
        DrawPicture(picture);
        fmt::print(stderr, "    what the child sees: {}\n", picture.string());
    } catch (const std::exception& exception) {
        fmt::print(stderr, "    there is no picture: {}\n", exception.what());
    }
}

// --- The program's start ---

void Stage::Start(const Line& line, size_t index, size_t to) {
    if (program.HasEnded()) StartAgain(index, to);
    if (program.IsRunning() && line.verb == "start") throw PlayError("the program is running already");
    if (!program.IsRunning()) {
        if (!fs::exists("save")) {
            if (auto kept = program.settings.find("save"); kept != program.settings.end()) {
                fs::create_directories(fs::path(folder) / "saves" / kept->second);
                fs::create_directory_symlink(fs::path(folder) / "saves" / kept->second, "save");
            } else fs::create_directory("save");
        }
        program.Start();
    }
    if (line.what) chance.Seed(uint64_t(FindSeed(line)));
    program.Load(line.verb == "start" ? scenes.startScenes.at(0) : line.key);
}

// Replaces this process with a new one, which continues at this line: a process starts the game only once.
void Stage::StartAgain(size_t index, size_t to) {
    LeaveGame();
    time_t now = time_t(clocks.milliseconds / 1000);
    char date[32];
    strftime(date, sizeof date, "%Y-%m-%d %H:%M", localtime(&now));
    program.settings["date"] = date;

    std::vector<std::string> words = {"stage", file, "--from", std::to_string(index), "--to", std::to_string(to)};
    for (const auto& [key, value] : program.settings) words.insert(words.end(), {"--with", key, value});
    for (const auto& setting : program.stageSettings) words.insert(words.end(), {"--set", setting.thing.text, setting.value});
    if (engineLog.printing) words.push_back("--log");
    if (measures) words.push_back("--cost");
    if (photographs) words.push_back("--photos");
    if (recorder) words.push_back("--sound");
    if (isCopy) words.push_back("--copy");
    std::vector<char*> arguments;
    for (std::string& word : words) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    fflush(nullptr);
    execv("/proc/self/exe", arguments.data());
    throw PlayError("the program cannot be started again");
}

// Tries one seed after the other, each in a copy, as many at once as there are cores.
int Stage::FindSeed(const Line& line) {
    constexpr int Most = 400;
    for (int first = 1; first <= Most; first += Cores()) {
        std::vector<Copy> copies;
        for (int seed = first; seed < first + Cores(); seed++)
            copies.emplace_back([&] {
                measures = false;
                recorder.reset();
                chance.Seed(uint64_t(seed));
                program.Load(line.key);
                program.Run(1);
                if (!program.Holds(*line.what, found)) throw PlayError(found);
            });
        int fits = 0;
        for (size_t i = copies.size(); i-- > 0;)
            if (copies[i].Wait()) fits = first + int(i);
        if (fits) return fits;
        found = copies[0].ErrorOutput();
    }
    throw PlayError(fmt::format("none of {} seeds gives \"{}\": {}", Most, line.what->text, found));
}

void Stage::Set(const Line& line) {
    if (!line.key.empty()) {
        if (!program.IsRunning()) throw PlayError("preferences can only be set after start or scene");
        return preferences.SetFromText(line.key, line.value);
    }
    const FieldInfo* field = types.Find(line.things[0].type)->Field(line.things[0].member);
    bool isThere = !program.HasEnded() && (program.IsRunning() || (field && field->isStatic));
    if (!isThere || WriteValue(line.things[0], line.value) == 0) program.stageSettings.push_back({line.things[0], line.value});
}

// --- Fingers ---

std::string Stage::Reach(const Thing& thing, Ref<Object>& object, Vec2& at) {
    if (thing.point) return at = ToPixels(*thing.point), "";
    if (program.HasEnded()) return "the program has ended";
    std::string why = "there is none in the scene";
    for (Ref<Object> known : FindObjects(thing)) {
        Sight sight = FindTouchable(*known);
        if (sight.point) return object = known, at = *sight.point, "";
        if (known->IsActive() || why.starts_with("there")) why = sight.why;
    }
    return why;
}

void Stage::Gesture(const Line& line) {
    program.SearchFromHere();
    if (line.verb == "second") {
        std::vector<Vec2> stops;
        for (const Thing& thing : line.things) stops.push_back(ToPixels(*thing.point));
        return hand.Join(Along(stops), line.seconds);
    }
    if (line.what) goal = &*line.what;
    double end = program.Seconds() + (goal ? line.within : Patience);
    for (;;) {
        double begin = program.Seconds();
        Ref<Object> object;
        Vec2 at{0};
        std::string why = line.things.empty() ? "" : Reach(line.things[0], object, at);
        if (why.empty()) Touch(line, object, at);
        if (why.empty() && !goal) return;
        Wait(why.empty() ? std::min(begin + 1, end) : begin + 0.1);    // a child tries again about once a second
        if (reached) return;
        if (program.Seconds() < end) continue;
        if (!why.empty()) throw PlayError(fmt::format("{} cannot be touched: {}", line.things[0].text, why));
        return;
    }
}

void Stage::Touch(const Line& line, Ref<Object> object, Vec2 at) {
    if (line.verb == "key") hand.PressKey(line.key == "back" ? "escape" : line.key);
    else if (line.verb == "tap" || line.verb == "hold") hand.Tap(at, line.seconds);
    else if (line.verb == "drag") Drag(line, at);
    else if (line.verb == "turn") {
        if (!object) throw PlayError("only a thing can be turned, not a point");
        hand.Turn(*object, line.degrees, line.seconds);
    } else {
        Vec2 middle = ToPixels({0.5f, 0.5f}), half = line.toward * ToPixels({1, 1}).y / 2.0f;
        hand.Drag(middle - half, middle + half, line.seconds);
    }
}

void Stage::Drag(const Line& line, Vec2 from) {
    if (line.toward != Vec2(0)) return hand.Drag(from, from + line.toward * ToPixels({1, 1}).y, line.seconds);
    // Targets may move, and the dragged object may cover them: the finger heads for the middle of their current position.
    auto aim = [](const Thing& thing) {
        if (thing.point) return ToPixels(*thing.point);
        for (Ref<Object> goal : FindObjects(thing))
            if (auto area = goal->IsActive() ? FindArea(*goal) : std::nullopt) return area->Centre();
        throw PlayError("there is no " + thing.text + " in view to drag to");
    };
    size_t legs = line.things.size() - 1;
    std::vector<Vec2> stops = {from};
    for (size_t i = 1; i <= legs; i++) stops.push_back(aim(line.things[i]));
    hand.Move(line.seconds, [&](float share) {
        size_t leg = std::min(size_t(share * float(legs)), legs - 1);
        try {
            stops[leg + 1] = aim(line.things[leg + 1]);
        } catch (const PlayError&) {}    // the target has gone: on to its last position
        return stops[leg] + (stops[leg + 1] - stops[leg]) * (share * float(legs) - float(leg));
    });
}

// --- Copies ---

void Stage::Each(const Line& line, size_t index) {
    std::deque<Copy> copies;
    std::vector<std::string> failures;
    auto finish = [&] {
        if (!copies.front().Wait()) failures.push_back(copies.front().ErrorOutput());
        copies.pop_front();
    };
    double begin = program.Seconds();
    for (int i = 0; float(i) * line.seconds <= line.span + 1e-3f; i++) {
        if (int(copies.size()) >= Cores()) finish();
        copies.emplace_back([&] {
            isCopy = true;
            measures = false;
            recorder.reset();
            Play(index + 1, index + 1 + line.inner);
        });
        program.Run(line.seconds);
    }
    while (!copies.empty()) finish();
    if (failures.empty()) return;
    throw PlayError(fmt::format("{} copies failed (made every {} s from {:.1f} s on), the first one:\n{}", failures.size(),
                                line.seconds, begin, failures[0]));
}

}  // namespace stage
