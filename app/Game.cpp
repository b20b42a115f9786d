#include "app/Game.h"

engine::EngineOptions TheGame() {
    engine::EngineOptions game;
    game.title = "Officer Tavik";
    game.scenes = {"试演"};
    return game;
}
