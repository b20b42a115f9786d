#include <cstdio>
#include <string_view>

#include "app/Game.h"
#include "base/Type.h"
#include "world/Scene.h"
#include "world/World.h"

void ListAllTypes(engine::TypeList& types);

// The game, from the icon. "tavik --scene NAME" begins in that scene.
int main(int count, char** words) {
    ListAllTypes(engine::types);
    const engine::EngineOptions game = TheGame();
    engine::StartEngine(game);
    if (count == 1) {
        engine::scenes.Load(0);
    } else if (count == 3 && std::string_view(words[1]) == "--scene" && engine::scenes.Exists(words[2])) {
        engine::world.At(engine::Moment::Input, [&game, name = words[2], begun = false]() mutable {
            if (begun || !game.startUp()) return;
            begun = true;
            engine::scenes.Load(name);
        });
    } else {
        std::fprintf(stderr, "tavik [--scene NAME]: NAME is that of a scene\n");
        return 2;
    }
    try {
        engine::RunEngine();
    } catch (const std::exception& exception) {
        std::fprintf(stderr, "Officer Tavik cannot be shown: %s\n", exception.what());
        return 1;
    }
}
