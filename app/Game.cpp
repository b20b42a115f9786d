#include "app/Game.h"

#include "core/AppInitializer.h"
#include "shell/QLInitScene.h"

engine::EngineOptions TheGame() {
    engine::EngineOptions game;
    game.title = "Officer Tavik";
    game.scenes = {"InitScene", "开场"};
    game.onLoad = [] {
        quillo::DisableEngineAnalytics::Boot();
        quillo::QLProductForceInitialize::StopEngineFromSendingData();
    };
    game.startUp = [] {
        quillo::AppInitializer::Initialize();
        return quillo::AppInitializer::Initialized();
    };
    return game;
}
