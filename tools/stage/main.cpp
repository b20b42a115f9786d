// stage FILE [--cost]    plays a script: see the play language in tests/plays/README.md

#include <fmt/format.h>

#include <cstring>
#include <filesystem>

#include "base/Log.h"
#include "data/Resources.h"
#include "device/Engine.h"
#include "stage/Stage.h"

void ListAllTypes(engine::TypeList& types);

int main(int count, char** words) {
    setenv("LP_NUM_THREADS", "0", 1);    // no threads of the drawing library: the running game is copied
    std::vector<std::string> arguments(words + 1, words + count);
    if (arguments.empty()) return fmt::print("stage FILE [--cost]\n"), 2;
    ListAllTypes(engine::types);
    engine::StartRooms();
    std::string program = std::filesystem::canonical("/proc/self/exe").string();
    engine::resources.folder = std::filesystem::path(program).parent_path().string() + "/data";
    engine::engineLog.printing = getenv("TALK") != nullptr;

    stage::Stage play(program);
    play.playFile = arguments[0];
    size_t from = 0;
    for (size_t i = 1; i < arguments.size(); i++) {
        if (arguments[i] == "--cost") play.measures = true;
        if (arguments[i] == "--line") from = size_t(std::stoi(arguments.at(++i)));
        if (arguments[i] == "--with") play.settings[arguments.at(i + 1)] = arguments.at(i + 2), i += 2;
    }
    try {
        play.Play(stage::ReadPlay(arguments[0]), from);
    } catch (const stage::PlayError& error) {
        fmt::print(stderr, "{}\n", error.text);
        fflush(nullptr);
        _exit(1);
    } catch (const std::exception& exception) {
        fmt::print(stderr, "{}: {}\n", arguments[0], exception.what());
        fflush(nullptr);
        _exit(1);
    }
    if (play.measures) play.PrintCost();
    fflush(nullptr);
    _exit(0);    // nothing more to learn from taking the whole game apart
}
