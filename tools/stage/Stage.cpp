#include "stage/Stage.h"

#include <fmt/format.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <filesystem>
#include <thread>

#include "base/Log.h"
#include "base/Random.h"
#include "base/Text.h"
#include "base/Threads.h"
#include "device/Session.h"
#include "sound/Mixer.h"
#include "ui/Widgets.h"
#include "view/Renderer.h"
#include "world/World.h"

void PrepareGame();

namespace stage {

std::map<std::string, Stage::Bot>& Stage::Bots() {
    static std::map<std::string, Bot> bots;
    return bots;
}

void Stage::Fail(const std::string& what) const {
    throw PlayError{fmt::format("{}:{}: {}\n    {} (after {:.1f} s, in the scene {})", current.file, current.number, current.text, what, seconds, scenes.Active())};
}

namespace {

float Number(const std::string& word) {
    double number;
    if (!ParseNumber(word, number)) throw PlayError{word + " is no number"};
    return float(number);
}

std::string Joined(const std::vector<std::string>& words, size_t from = 0) {
    return Join({words.begin() + std::min(int(from), int(words.size())), words.end()}, " ");
}

}  // namespace

// --- Time ---

void Stage::Step() {
    seconds += frame;
    clocks.milliseconds += int64_t(std::lround(frame * 1000));
    auto before = std::chrono::steady_clock::now();
    world.Frame(frame);
    costs.push_back(std::chrono::duration<float, std::milli>(std::chrono::steady_clock::now() - before).count());
    FinishWorkers();    // a frame ends when the work begun in it is done
    if (!measures || int(seconds / 0.25) == int((seconds - frame) / 0.25)) return;
    waited = Touchable() ? 0 : waited + 0.25;
    if (waited > longestWait) longestWait = waited, longestAt = scenes.Active();
}

void Stage::Run(float time) {
    for (int frames = std::max(1, int(std::lround(time / frame))); frames > 0; frames--) Step();
}

bool Stage::Touchable() const {
    for (int y = 1; y < 10; y++)
        for (int x = 1; x < 16; x++) {
            auto hits = EventSystem::HitsAt({float(screen.width * x) / 16, float(screen.height * y) / 10});
            if (hits.empty()) continue;
            Ref<Object> handler = EventSystem::HandlerOf(hits.front().object);
            Ref<Button> button = handler ? handler->Get<Button>() : nullptr;
            if (handler && (!button || button->IsInteractable())) return true;
        }
    return false;
}

// --- Lines ---

void Stage::Play(const std::vector<Line>& lines, size_t from) {
    for (size_t i = from; i < lines.size(); i++) {
        current = lines[i];
        try {
            Do(lines[i], lines, i);
        } catch (const PlayError& error) {
            if (error.text.find('\n') != std::string::npos) throw;
            Fail(error.text);
        } catch (const std::exception& exception) {
            Fail(exception.what());
        }
    }
}

void Stage::Do(Line line, const std::vector<Line>& lines, size_t index) {
    const std::string verb = line.words[0];
    std::vector<std::string> rest(line.words.begin() + 1, line.words.end()), more;
    if (verb == "with") {
        if (rest.size() < 2) Fail("with KEY VALUE");
        settings[rest[0]] = Joined(rest, 1);
    } else if (verb == "start") {
        Start(true);
    } else if (verb == "scene") {
        std::vector<std::string> where;
        line.Take("where", where);
        StartScene(Joined({line.words.begin() + 1, line.words.end()}), where);
    } else if (verb == "wait") {
        Run(Number(rest.at(0)));
    } else if (verb == "until") {
        float within = 10;
        if (line.Take("within", more)) within = Number(more.at(0));
        WaitUntil({line.words.begin() + 1, line.words.end()}, within);
    } else if (verb == "expect") {
        float span = 0;
        if (line.Take("for", more)) span = Number(more.at(0));
        std::vector<std::string> what(line.words.begin() + 1, line.words.end());
        std::string found;
        for (float t = 0;; t += frame) {
            if (!Holds(what, found)) Fail("does not hold: " + found);
            if (t >= span) break;
            Step();
        }
    } else if (verb == "pause" || verb == "resume") {
        bool pause = verb == "pause";
        if (pause) input.LoseAll(), Step();
        mixer.suspended = pause;
        world.onPause.Raise(pause);
        if (!pause) Step();
    } else if (verb == "quit") {
        world.onQuit.Raise();
        world.Close();
        if (index + 1 >= lines.size()) return;
        // The next start is a process of its own, with the same save folder.
        std::vector<std::string> words = {program, playFile, "--line", std::to_string(index + 1)};
        for (const auto& [key, value] : settings) words.insert(words.end(), {"--with", key, value});
        std::vector<char*> arguments;
        for (std::string& word : words) arguments.push_back(word.data());
        arguments.push_back(nullptr);
        fflush(nullptr);
        execv(program.c_str(), arguments.data());
        Fail("cannot start again");
    } else if (verb == "key") {
        std::string key = rest.at(0) == "back" ? "escape" : rest[0];
        heardTo = spoken.size();
        input.Key(key, true);
        Step();
        input.Key(key, false);
        Step();
    } else if (verb == "set") {
        Set(rest);
    } else if (verb == "each") {
        Each(line);
    } else if (verb == "do") {
        Play(ReadPlay((std::filesystem::path(line.file).parent_path() / rest.at(0)).string()));
    } else if (verb == "bot") {
        float within = 60;
        std::vector<std::string> until;
        if (line.Take("within", more)) within = Number(more.at(0));
        if (!line.Take("until", until)) Fail("bot NAME until WHAT within S");
        auto bot = Bots().find(line.words.at(1));
        if (bot == Bots().end()) Fail("there is no bot " + line.words[1]);
        std::string found;
        for (double end = seconds + within; !Holds(until, found);) {
            if (seconds > end) Fail("did not get there: " + found);
            bot->second(*this);
            Step();
        }
    } else if (verb == "picture") {
        Picture(rest.at(0));
    } else if (verb == "tap" || verb == "hold" || verb == "drag" || verb == "turn" || verb == "swipe" || verb == "second") {
        Gesture(line);
    } else {
        Fail("an unknown line");
    }
}

void Stage::Start(bool fromIcon) {
    if (std::exchange(started, true)) Fail("has already started");
    auto setting = [&](const char* key, const char* otherwise) {
        auto known = settings.find(key);
        return known == settings.end() ? std::string(otherwise) : known->second;
    };
    frame = 1 / Number(setting("rate", "60"));
    std::vector<std::string> size = Split(setting("size", "1280x720"), 'x');
    screen.width = int(Number(size.at(0)));
    screen.height = int(Number(size.at(1)));
    chance.Seed(uint64_t(Number(setting("seed", "1"))));
    if (!settings.count("save")) settings["save"] = (std::filesystem::temp_directory_path() / ("play-" + std::to_string(getpid()))).string();
    session.Begin(settings);
    mixer.onBegan = [this](const AudioClip& clip) { spoken.push_back({"heard", clip.name}); };
    engineLog.Listen([this](const LogLine& line) { spoken.push_back({"said", line.text}); });
    session.onSent = [this](const std::string& text) { spoken.push_back({"sent", text}); };
    scenes.beforeEntry = [this](Object& root) {
        for (const auto& [name, value] : stageSettings) WriteValue(name, value, &root);
    };
    PrepareGame();
    if (!fromIcon) return;
    scenes.Load(0);
    Step();
}

void Stage::StartScene(const std::string& name, const std::vector<std::string>& where) {
    if (!started) Start(false);
    if (!scenes.Exists(name)) Fail("there is no scene " + name);
    if (!where.empty()) {    // tries seeds in copies of the program until one fits
        int seed = 1;
        for (; seed <= 200; seed++) {
            fflush(nullptr);
            pid_t child = fork();
            if (child == 0) {
                std::string found;
                chance.Seed(uint64_t(seed));
                scenes.Load(name);
                Run(1);
                _exit(Holds(where, found) ? 0 : 1);
            }
            int status = 0;
            waitpid(child, &status, 0);
            if (status == 0) break;
        }
        if (seed > 200) Fail("no seed gives " + Joined(where));
        chance.Seed(uint64_t(seed));
    }
    scenes.Load(name);
    Step();
}

void Stage::Set(const std::vector<std::string>& words) {
    if (words.at(0) == "pref") {
        if (!started) Start(false);
        return session.SetPreference(words.at(1), Joined(words, 2));
    }
    stageSettings.emplace_back(words[0], Joined(words, 1));
    if (started) WriteValue(words[0], Joined(words, 1));
    else {
        std::string none;
        if (ReadValue(words[0], none)) WriteValue(words[0], Joined(words, 1));    // a static one
    }
}

// --- What holds ---

bool Stage::Holds(std::vector<std::string> what, std::string& found) {
    if (what.empty()) Fail("what?");
    if (what[0] == "not") return !Holds({what.begin() + 1, what.end()}, found);
    const std::string kind = what[0], about = Joined(what, 1);
    if (kind == "scene") return found = "the scene is " + scenes.Active(), scenes.Active() == about;
    if (kind == "no" && about == "faults") return found = std::to_string(engineLog.Faults()) + " faults", engineLog.Faults() == 0;
    if (kind == "seen") {
        found = "there is no " + about;
        Vec2 point;
        for (Ref<Object> object : FindObjects(about))
            if (TouchPoint(object, point, found)) return true;
        return false;
    }
    if (kind == "value") {
        std::string value;
        if (what.size() < 2 || !ReadValue(what[1], value)) return found = "there is no " + about, false;
        return found = what[1] + " is " + value, value == Joined(what, 2);
    }
    if (kind == "pref") {
        std::string value = session.Preference(what.at(1));
        return found = what[1] + " is " + value, value == Joined(what, 2);
    }
    if (kind == "heard" || kind == "said" || kind == "sent") {
        found = "nothing " + kind;
        for (size_t i = heardTo; i < spoken.size(); i++) {
            if (spoken[i].kind != kind) continue;
            found = "last " + kind + ": " + spoken[i].text;
            bool same = kind == "heard" ? Lower(spoken[i].text) == Lower(about) : spoken[i].text.find(about) != std::string::npos;
            if (same) return heardTo = i + 1, true;
        }
        return false;
    }
    Fail("an unknown question: " + kind);
}

void Stage::WaitUntil(const std::vector<std::string>& what, float within) {
    std::string found;
    for (double end = seconds + within; !Holds(what, found); Step())
        if (seconds > end) Fail("did not come true: " + found);
}

// --- Fingers ---

Vec2 Stage::Place(const std::vector<std::string>& words) {
    double x, y;
    if (words.size() == 2 && ParseNumber(words[0], x) && ParseNumber(words[1], y)) return {float(x) * float(screen.width), float(y) * float(screen.height)};
    std::string why = "there is none";
    for (double end = seconds + 5;; Step()) {
        Vec2 point;
        for (Ref<Object> object : FindObjects(Joined(words)))
            if (TouchPoint(object, point, why)) return point;
        if (seconds > end) Fail("cannot touch " + Joined(words) + ": " + why);
    }
}

void Stage::Finger(int id, Vec2 from, Vec2 to, float time) {
    input.Down(id, from);
    int frames = std::max(1, int(std::lround(time / frame)));
    for (int i = 1; i <= frames; i++) {
        Step();
        if (!(from == to)) input.Move(id, from + (to - from) * (float(i) / float(frames)));
    }
    Step();
    input.Up(id, to);
    Step();
}

void Stage::Gesture(Line& line) {
    std::vector<std::string> until, within;
    float limit = 10;
    if (line.Take("within", within)) limit = Number(within.at(0));
    bool repeats = line.Take("until", until);
    heardTo = spoken.size();
    if (!repeats) return OneGesture(line.words);
    std::string found;
    size_t begin = heardTo;
    for (double end = seconds + limit;;) {    // again about once a second, as a child does
        bool shown = line.words[0] == "swipe" || !FindObjects(line.words.size() > 1 ? line.words[1] : "").empty() || line.words.size() == 3;
        if (shown) {
            try {
                OneGesture(line.words);
            } catch (const PlayError&) {
                if (seconds > end) throw;
            }
        }
        for (double pause = seconds + 1; seconds < pause; Step()) {
            heardTo = begin;
            if (Holds(until, found)) return;
        }
        if (seconds > end) Fail("did not come true: " + found);
    }
}

void Stage::OneGesture(const std::vector<std::string>& given) {
    Line line{"", "", 0, given, {}};
    std::vector<std::string> more, toward;
    std::string verb = given[0];
    float time = 0.1f;
    if (verb == "second") {    // second finger X Y: rests there for a moment, beside the first
        Vec2 at = Place({given.at(2), given.at(3)});
        input.Down(9, at);
        Run(0.3f);
        input.Up(9, at);
        return Step();
    }
    if (line.Take("in", more)) time = Number(more.at(0));
    if (verb == "tap") return Finger(0, Place({line.words.begin() + 1, line.words.end()}), Place({line.words.begin() + 1, line.words.end()}), time);
    if (verb == "hold") {
        time = Number(line.words.back());
        Vec2 at = Place({line.words.begin() + 1, line.words.end() - 1});
        return Finger(0, at, at, time);
    }
    auto way = [](const std::string& word) { return word == "left" ? Vec2(-1, 0) : word == "right" ? Vec2(1, 0) : word == "up" ? Vec2(0, 1) : Vec2(0, -1); };
    if (verb == "swipe") {
        Vec2 middle(float(screen.width) / 2, float(screen.height) / 2), half = way(line.words.at(1)) * float(screen.height) * 0.2f;
        return Finger(0, middle - half, middle + half, time);
    }
    if (verb == "turn") {    // round its middle, by so many degrees
        if (!line.Take("to", more)) Fail("turn A to DEGREES in S");
        Vec2 middle = Place({line.words.begin() + 1, line.words.end()});
        float degrees = Number(more.at(0)), radius = float(screen.height) * 0.12f;
        auto at = [&](float share) { float a = Radians(degrees * share); return middle + Vec2(std::sin(a), std::cos(a)) * radius; };
        input.Down(0, at(0));
        int frames = std::max(2, int(std::lround(time / frame)));
        for (int i = 1; i <= frames; i++) {
            Step();
            input.Move(0, at(float(i) / float(frames)));
        }
        Step();
        input.Up(0, at(1));
        return Step();
    }
    // drag A to B to C, or A toward left 0.4 of the screen's height
    std::vector<Vec2> points;
    if (line.Take("toward", toward)) {
        points.push_back(Place({line.words.begin() + 1, line.words.end()}));
        points.push_back(points[0] + way(toward.at(0)) * Number(toward.at(1)) * float(screen.height));
    } else {
        std::vector<std::string> target;
        for (size_t i = 1; i <= line.words.size(); i++) {
            if (i < line.words.size() && line.words[i] != "to") {
                target.push_back(line.words[i]);
                continue;
            }
            if (points.empty()) points.push_back(Place(target));
            else {    // the goal may lie under what is dragged: its middle will do
                double x, y;
                Vec2 point;
                std::string why;
                bool place = target.size() == 2 && ParseNumber(target[0], x) && ParseNumber(target[1], y);
                std::vector<Ref<Object>> found = place ? std::vector<Ref<Object>>() : FindObjects(Joined(target));
                if (!place && found.empty()) Fail("there is no " + Joined(target));
                if (place || TouchPoint(found[0], point, why)) point = Place(target);
                else point = Vec2(Camera::Main()->ToScreen(found[0]->Position()));
                points.push_back(point);
            }
            target.clear();
        }
    }
    if (points.size() < 2) Fail("where to?");
    input.Down(0, points[0]);
    Step();
    int frames = std::max(2, int(std::lround(time / frame / float(points.size() - 1))));
    for (size_t p = 1; p < points.size(); p++)
        for (int i = 1; i <= frames; i++) {
            input.Move(0, points[p - 1] + (points[p] - points[p - 1]) * (float(i) / float(frames)));
            Step();
        }
    input.Up(0, points.back());
    Step();
}

// --- Copies and pictures ---

void Stage::Each(Line& line) {
    // each S for T: plays the inner lines in a copy of the running game every S seconds.
    std::vector<std::string> span;
    if (!line.Take("for", span) || line.words.size() < 2) Fail("each S for T:");
    float step = Number(line.words[1]), total = Number(Replace(span.at(0), ":", ""));
    int most = std::max(1, int(std::thread::hardware_concurrency())), running = 0, failed = 0;
    auto reap = [&] {
        int status = 0;
        if (waitpid(-1, &status, 0) > 0) running--, failed += status != 0;
    };
    for (float t = 0; t <= total; t += step) {
        while (running >= most) reap();
        fflush(nullptr);
        pid_t child = fork();
        if (child == 0) {
            forked = true;
            double at = seconds;
            try {
                Play(line.inner);
            } catch (const PlayError& error) {
                fmt::print(stderr, "{}\n    in the copy made after {:.1f} s\n", error.text, at);
                fflush(nullptr);
                _exit(1);
            }
            fflush(nullptr);
            _exit(0);
        }
        running++;
        Run(step);
    }
    while (running) reap();
    if (failed) Fail(fmt::format("{} copies failed", failed));
}

void Stage::Picture(const std::string& file) {
    if (forked) return;    // a copy of a drawing process cannot draw
    if (!window) {
        window = std::make_unique<Window>();
        if (!window->Open("play", screen.width, screen.height, false)) Fail("cannot draw: " + window->Problem());
        renderer.drawing = false;    // only when asked
    }
    renderer.drawing = true;
    renderer.tier = Renderer::Tier::Full;
    renderer.Frame();
    renderer.Frame();    // letters seen for the first time are there from the second picture on
    renderer.drawing = false;
    if (std::filesystem::path(file).has_parent_path()) std::filesystem::create_directories(std::filesystem::path(file).parent_path());
    if (!WritePng(file, screen.width, screen.height, renderer.Picture())) Fail("cannot write " + file);
}

void Stage::PrintCost() const {
    std::vector<float> sorted = costs;
    std::sort(sorted.begin(), sorted.end());
    if (sorted.empty()) return;
    double total = 0;
    for (float c : sorted) total += c;
    rusage usage{};
    getrusage(RUSAGE_SELF, &usage);
    fmt::print("frames {}\nmedian {:.3f} ms, 99% {:.3f} ms\nmemory {} MB\nspeed {:.0f} x real time\nlongest wait with nothing to touch {:.1f} s, in {}\n",
               sorted.size(), sorted[sorted.size() / 2], sorted[sorted.size() * 99 / 100], usage.ru_maxrss / 1024,
               seconds * 1000 / total, longestWait, longestAt);
}

}  // namespace stage
