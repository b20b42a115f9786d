#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <string_view>
#include <vector>

#include "app/Game.h"
#include "base/Error.h"
#include "base/Log.h"
#include "base/Type.h"
#include "data/Resources.h"
#include "device/Phone.h"
#include "world/Scene.h"
#include "world/World.h"

void ListAllTypes(engine::TypeList& types);

namespace {

int Start(const std::vector<std::string_view>& words) {
    const engine::EngineOptions game = TheGame();
    engine::StartEngine(game);
    if (!engine::scenes.Exists(game.scenes.front()))
        throw engine::IOException("no game content in " + engine::resources.folder + "; build it with ./run build");
    std::string scene;
    for (size_t i = 0; i < words.size(); i++) {
        if (words[i] == "--debug") {
            engine::phone.debugBuild = true;
        } else if (words[i] == "--scene" && i + 1 < words.size() && engine::scenes.Exists(std::string(words[i + 1]))) {
            scene = words[++i];
        } else {
            std::fprintf(stderr, "usage: tavik [--debug] [--scene NAME], with the name of an existing scene\n");
            return 2;
        }
    }
    if (scene.empty()) {
        engine::scenes.Load(0);
    } else {
        engine::world.At(engine::Moment::Input, [&game, scene, begun = false]() mutable {
            if (begun || !game.startUp()) return;
            begun = true;
            engine::scenes.Load(scene);
        });
    }
    engine::RunEngine();
    return 0;
}

}  // namespace

// Starts the game. "--scene NAME" begins in that scene. "--debug" shows the developer tools in the game and the whole log on
// the terminal.
int main(int count, char** arguments) {
    const std::vector<std::string_view> words(arguments + 1, arguments + count);
    engine::engineLog.brief = std::ranges::find(words, "--debug") == words.end();
    ListAllTypes(engine::types);
    int result = 1;
    try {
        result = Start(words);
    } catch (const std::exception& exception) {
        std::fprintf(stderr, "Officer Tavik cannot start: %s\n", exception.what());
    }
    engine::engineLog.Flush();
    std::fflush(nullptr);
    std::_Exit(result);    // no destructors: a download may still be running and use these objects
}
