#include "world/Scene.h"

// What both the game and the plays start with: the scenes by number.
void PrepareGame() { engine::scenes.startScenes = {"试演"}; }
