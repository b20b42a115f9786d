#include <cstdio>
#include <cstdlib>
#include <string_view>

#include "app/Game.h"
#include "base/Log.h"
#include "base/Type.h"
#include "device/Phone.h"
#include "world/Scene.h"
#include "world/World.h"

void ListAllTypes(engine::TypeList& types);

// The game, from the icon. "tavik --scene NAME" begins in that scene; "--debug" shows what its makers have inside it.
int main(int count, char** words) {
    ListAllTypes(engine::types);
    const engine::EngineOptions game = TheGame();
    engine::StartEngine(game);
    std::string scene;
    for (int i = 1; i < count; i++) {
        const std::string_view word = words[i];
        if (word == "--debug") {
            engine::phone.debugBuild = true;
        } else if (word == "--scene" && i + 1 < count && engine::scenes.Exists(words[i + 1])) {
            scene = words[++i];
        } else {
            std::fprintf(stderr, "tavik [--debug] [--scene NAME]: NAME is that of a scene\n");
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
    int result = 0;
    try {
        engine::RunEngine();
    } catch (const std::exception& exception) {
        std::fprintf(stderr, "Officer Tavik cannot be shown: %s\n", exception.what());
        result = 1;
    }
    engine::engineLog.Flush();
    std::fflush(nullptr);
    std::_Exit(result);    // all is saved; a download may still be under way, and needs what a return would take apart
}
