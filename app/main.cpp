#include <cstdio>

#include "app/Game.h"
#include "base/Type.h"
#include "world/Scene.h"

void ListAllTypes(engine::TypeList& types);

// The game, from the icon.
int main() {
    ListAllTypes(engine::types);
    engine::StartEngine(TheGame());
    engine::scenes.Load(0);
    try {
        engine::RunEngine();
    } catch (const std::exception& exception) {
        std::fprintf(stderr, "Officer Tavik cannot be shown: %s\n", exception.what());
        return 1;
    }
}
