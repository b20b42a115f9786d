// stage FILE [--cost] [--log] [--photos] [--sound]    plays a script on the real game; tests/plays/README.md describes both

#include <fmt/format.h>
#include <unistd.h>

#include <chrono>
#include <cstdlib>
#include <filesystem>

#include "base/Log.h"
#include "stage/Copy.h"
#include "stage/Stage.h"

void ListAllTypes(engine::TypeList& types);

namespace fs = std::filesystem;

// If a play starts the game again, a new process continues it. Further arguments tell it the next line and the settings.
int main(int count, char** words) {
    using namespace stage;
    std::vector<std::string> arguments(words + 1, words + count);
    if (arguments.empty()) return fmt::print("stage FILE [--cost] [--log] [--photos] [--sound]\n"), 2;
    ListAllTypes(types);
    auto begin = std::chrono::steady_clock::now();
    std::string file = arguments[0];
    std::vector<Line> lines;
    try {
        lines = ReadPlay(file);
    } catch (const std::exception& exception) {
        fmt::print(stderr, "{}\n", exception.what());
        return 2;
    }
    if (lines.empty()) return fmt::print(stderr, "{} has no lines\n", file), 2;

    Stage play(fs::absolute(file), lines);
    play.folder = fs::canonical("/proc/self/exe").parent_path();
    size_t from = 0, to = lines.size();
    bool again = false, listened = false;
    engineLog.printing = false;
    for (size_t i = 1; i < arguments.size(); i++) {
        auto next = [&] { return arguments.at(++i); };
        if (arguments[i] == "--cost") play.measures = true;
        else if (arguments[i] == "--log") engineLog.printing = true;
        else if (arguments[i] == "--photos") play.photographs = true;
        else if (arguments[i] == "--sound") listened = true;
        else if (arguments[i] == "--copy") play.isCopy = true;
        else if (arguments[i] == "--from") from = size_t(std::stoul(next())), again = true;
        else if (arguments[i] == "--to") to = size_t(std::stoul(next()));
        else if (arguments[i] == "--with") { std::string key = next(); play.program.settings[key] = next(); }
        else if (arguments[i] == "--set") { std::string name = next(); play.program.stageSettings.push_back({ReadThing(name), next()}); }
        else return fmt::print(stderr, "unknown option {}\n", arguments[i]), 2;
    }

    int result = 0;
    if (!again) EnterOwnFolder();
    try {
        if (listened) play.recorder.emplace(play.folder + "/sounds/" + fs::path(file).stem().string() + ".wav", again);
        play.Play(from, to);
        if (play.measures) play.PrintCost();
        if (!play.isCopy)
            fmt::print("{}: {:.0f} s played in {:.1f} s\n", file, play.program.Seconds(),
                       std::chrono::duration<float>(std::chrono::steady_clock::now() - begin).count());
    } catch (const std::exception& exception) {
        if (!play.isCopy) play.ShowFailure();
        fmt::print(stderr, "{}\n", exception.what());
        result = 1;
    }
    LeaveOwnFolder();
    fflush(nullptr);
    _exit(result);    // faster than running all destructors
}
