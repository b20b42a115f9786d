#include "shell/QLInitScene.h"

#include "core/AppInitializer.h"
#include "core/VelmoCfg.h"

namespace quillo {

void QLInitScene::OnCreated() { AppInitializer::Initialize(); }

Routine QLInitScene::LoadMainScene() {
    std::shared_ptr<Loading> next = scenes.LoadHeld(scenes.startScenes.at(1));
    while (!VelmoCfgKeys::ManualInitialize() && !AppInitializer::Initialized()) co_await NextFrame();
    next->allowed = true;
}

}  // namespace quillo
