#pragma once

#include "core/AppInitializer.h"
#include "core/Singletons.h"

namespace quillo {

// The program's first scene: starts the application up while the first real scene is being read, and goes on to it once
// both are done.
class QLInitScene : public Component {
public:
    void OnCreated() override;
    void OnFirstFrame() override { Start(LoadMainScene()); }

private:
    Routine LoadMainScene();
};

// The first step of the start-up: what the product keeps running beside every scene.
class QLProductIntializerInternal : public IAppInitializer {
public:
    void Initialize() override;
    static void Describe(Type<QLProductIntializerInternal>& type);
};

}  // namespace quillo
