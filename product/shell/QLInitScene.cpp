#include "shell/QLInitScene.h"

#include "core/VelmoCfg.h"
#include "shell/BackKey.h"

namespace quillo {

void QLInitScene::OnCreated() { AppInitializer::Initialize(); }

Routine QLInitScene::LoadMainScene() {
    std::shared_ptr<Loading> next = scenes.LoadHeld(scenes.startScenes.at(1));
    while (!VelmoCfgKeys::ManualInitialize() && !AppInitializer::Initialized()) co_await NextFrame();
    next->allowed = true;
}

void QLProductIntializerInternal::Describe(Type<QLProductIntializerInternal>& type) {
    type.Base<IAppInitializer>();
    type.Attribute(VelmoExecutionOrderAttribute{-1000});
}

void QLProductIntializerInternal::Initialize() {
    Ref<Object> global = Object::Create("[QLProductGlobal]");
    global->KeepAcrossScenes();
    Object::Create("AndroidEscape", global.Get())->Add<QuibAndroidEscapeController>();
}

}  // namespace quillo
