#include <cstdio>

#include "base/Log.h"
#include "base/Random.h"
#include "data/Resources.h"
#include "device/Engine.h"
#include "device/Session.h"
#include "world/World.h"

void ListAllTypes(engine::TypeList& types);
void PrepareGame();

// The game, from the icon.
int main(int, char** words) {
    using namespace engine;
    ListAllTypes(types);
    StartRooms();
    std::string program = words[0];
    resources.folder = program.substr(0, program.rfind('/') + 1) + "data";
    chance.Seed(uint64_t(time(nullptr)));
    session.Begin({});
    PrepareGame();
    scenes.Load(0);
    std::string problem;
    if (RunGame("Officer Tavik", problem)) return 0;
    std::fprintf(stderr, "Officer Tavik needs a screen: %s.\n", problem.c_str());
    return 1;
}
