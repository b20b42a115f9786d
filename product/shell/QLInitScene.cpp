#include "shell/QLInitScene.h"

#include "assets/AssetBundleManager.h"
#include "assets/GoogleBundleExtension.h"
#include "audio/AudioLoaders.h"
#include "core/Localizer.h"
#include "core/VelmoCfg.h"
#include "shell/BackKey.h"
#include "shell/NativePluginEventHandler.h"
#include "shell/QLAudio.h"
#include "shell/QLCrashReport.h"
#include "shell/QuibAndroid.h"
#include "shell/Switches.h"

namespace quillo {

void QLInitScene::OnCreated() {
    ULog::Info("startSplash");
    AppInitializer::Initialize();
    QuibAndroid::CallStatic("startSplash");
}

void QLInitScene::OnFirstFrame() {
    asyncOp = scenes.LoadHeld(scenes.startScenes.at(1));
    Start(LoadMainScene());
}

void QLInitScene::EndInitScene() { initSceneCanEnd = bool(asyncOp); }

bool QLInitScene::IsAbleToJumpNextScene() const {
    return (VelmoCfgKeys::ManualInitialize() || AppInitializer::Initialized()) && initSceneCanEnd;
}

Routine QLInitScene::LoadMainScene() {
    while (asyncOp->progress < 0.9f && !asyncOp->done) co_await NextFrame();
    ULog::Info("Scene Preparation Complete");
    ULog::Info("Waiting For AppInitalizer to Complete");
    while (!IsAbleToJumpNextScene()) co_await NextFrame();
    ULog::Info("AppInitalizer is Completed, Changing to Next Scene");
    asyncOp->allowed = true;
}

Ref<Object> QLProductEntry::GlobalObj() {
    if (!globalObj) {
        globalObj = Object::Create("[QLProductGlobal]");
        globalObj->KeepAcrossScenes();
    }
    return globalObj;
}

void QLProductIntializerInternal::Describe(Type<QLProductIntializerInternal>& type) {
    type.Base<IAppInitializer>();
    type.Attribute(VelmoExecutionOrderAttribute{-1000});
}

void QLProductIntializerInternal::Initialize() {
    ULog::Info("QLProductIntializerInternal 被执行到了!");
    Localizer::SetLocalier(std::make_shared<QuibLocalizer>());
    QLAudio::Init(std::make_shared<ResourceAudioLoader>());
    QuibChannel channel = BasicEntryInternalExt::Channel();
    AssetBundleManager::EnableGoogleBundle =
        GoogleBundleExtension::GoogleBundleEnabled() && (channel == QuibChannel::A005 || channel == QuibChannel::A023);
    if (BasicEntry::IsAndroidPlatform() && !BasicEntryInternalExt::IsChannelInternational()) SharedPreferences::GetPushState();

    Ref<Object> global = QLProductEntry::Ins().GlobalObj();
    Object::Create("AndroidEscape", global.Get())->Add<QuibAndroidEscapeController>();
    Ref<Object> messages = Find("NativePluginEventHandler");
    if (!messages) messages = Object::Create("NativePluginEventHandler");
    if (!messages->Get<NativePluginEventHandler>()) messages->Add<NativePluginEventHandler>();
    messages->SetParent(global.Get());
    Object::Create("CrashReporter", global.Get())->Add<QLCrashReportScript>();
    ULog::Info("QLProductIntializerInternal 执行完成!");
}

}  // namespace quillo
