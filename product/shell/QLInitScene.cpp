/*
 * Runs the start of the app: the splash, the loading of the next scene and the product's setup.
 * QLInitScene starts the initializers, loads the scene held back, and releases it once
 * EndInitScene has been called and the initializers are done. QLProductIntializerInternal installs
 * the product's helpers and builds objects that outlive scenes, below GlobalObj. The settings
 * provider adds a private file on Android, whose backup Save and Load protect through the set
 * damaged.
 */
#include "shell/QLInitScene.h"

#include "assets/AssetBundleManager.h"
#include "bridge/QuibAndroid.h"
#include "bridge/QuibLocalizer.h"
#include "bridge/Switches.h"
#include "core/Localizer.h"
#include "core/VelmoCfg.h"
#include "device/Window.h"
#include "shell/BackKey.h"
#include "shell/NativeMessageHandler.h"
#include "shell/NativePluginEventHandler.h"
#include "shell/QLAudio.h"
#include "shell/QLCrashReport.h"
#include "shell/QuibIOS.h"
#include "shell/VoicePacks.h"

namespace quillo {

void QLInitScene::OnCreated() {
    ULog::Info("startSplash");
    QuibAndroid::CallStatic("startSplash");
    AppInitializer::Initialize();
}

void QLInitScene::OnFirstFrame() {
    // LoadMainScene reads asyncOp, so the load must begin before the routine starts.
    asyncOp = scenes.LoadHeld(scenes.startScenes.at(1));
    Start(LoadMainScene());
}

// Takes effect only after OnFirstFrame has begun the load; an earlier call leaves the flag false.
void QLInitScene::EndInitScene() { initSceneCanEnd = bool(asyncOp); }

bool QLInitScene::IsAbleToJumpNextScene() const {
    // With ManualInitialize, the scene change does not wait for the initializers, but it still
    // waits for EndInitScene.
    return (VelmoCfgKeys::ManualInitialize() || AppInitializer::Initialized()) && initSceneCanEnd;
}

// Waits for a progress of 0.9 and not for the end, because the load is held until the last step
// sets allowed.
Routine QLInitScene::LoadMainScene() {
    while (asyncOp->progress < 0.9f && !asyncOp->done) co_await NextFrame();
    ULog::Info("Scene Preparation Complete");
    ULog::Info("Waiting For AppInitalizer to Complete");
    while (!IsAbleToJumpNextScene()) co_await NextFrame();
    GoogleVoiceDownload::GetVoiceAssetBundle();    // now that the bundles are known, and before anything speaks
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

namespace {

constexpr const char* PrivateSettings = ".appsettings";
bool IsPrivate(const std::string& filePath) { return BasicEntry::IsAndroidPlatform() && filePath == PrivateSettings; }

}  // namespace

std::vector<std::string> QLProductAppSettingsPersistantProvider::FilePaths() {
    std::vector<std::string> paths = AppSettingsPersistantProvider::FilePaths();
    // The private file goes ahead of the places that the base class names.
    if (BasicEntry::IsAndroidPlatform()) paths.insert(paths.begin(), PrivateSettings);
    return paths;
}

bool QLProductAppSettingsPersistantProvider::Save(const std::string& filePath, const std::string& bytes) {
    if (!IsPrivate(filePath)) return AppSettingsPersistantProvider::Save(filePath, bytes);
    try {
        bool isFirst = !QuibAndroid::IsExistInFilesDir(filePath);
        // The old content serves twice: as the backup, and to undo a write that fails the
        // comparison below.
        QuibAndroid::Bytes before = isFirst ? QuibAndroid::Bytes() : QuibAndroid::ReadFromFilesDir(filePath);
        // A damaged file must not overwrite a good backup. Load marks the file when it is asked
        // for the backup, and the mark stays until a save has been verified.
        if (!isFirst && !damaged.contains(filePath)) try {
            QuibAndroid::WriteToFilesDir(filePath + ".bak", before);
        } catch (const std::exception&) {    // a missing backup must not stop the save
        }
        QuibAndroid::Bytes written(bytes.begin(), bytes.end());
        QuibAndroid::WriteToFilesDir(filePath, written);
        // Reading the file back proves the write. The mark goes only then, so the next save makes
        // a backup again.
        if (QuibAndroid::ReadFromFilesDir(filePath) == written) return damaged.erase(filePath), true;
        // A first save has no old content to put back.
        if (!isFirst) QuibAndroid::WriteToFilesDir(filePath, before);
        return false;
    } catch (const std::exception& exception) {
        ULog::Exception(exception);
        return false;    // the next place is tried
    }
}

std::optional<std::string> QLProductAppSettingsPersistantProvider::Load(const std::string& filePath, bool fromBackUp) {
    if (!IsPrivate(filePath)) return AppSettingsPersistantProvider::Load(filePath, fromBackUp);
    if (fromBackUp) damaged.insert(filePath);
    std::string path = fromBackUp ? filePath + ".bak" : filePath;
    try {
        // A missing file and a failed read both give an empty optional, so the caller sees no
        // exception from either.
        if (!QuibAndroid::IsExistInFilesDir(path)) return {};
        QuibAndroid::Bytes bytes = QuibAndroid::ReadFromFilesDir(path);
        return std::string(bytes.begin(), bytes.end());
    } catch (const std::exception& exception) {
        ULog::Exception(exception);
        return {};
    }
}

void QLProductIntializerInternal::Describe(Type<QLProductIntializerInternal>& type) {
    type.Base<IAppInitializer>();
    type.Attribute(VelmoExecutionOrderAttribute{-1000});
}

void QLProductIntializerInternal::Initialize() {
    ULog::Info("QLProductIntializerInternal 被执行到了!");
    Localizer::SetLocalier(std::make_shared<QuibLocalizer>());
    QLAudio::Init(std::make_shared<ResourceAudioLoader>());
    GoogleBundleExtension::Helper = std::make_shared<GoogleBundleExtensionHelper>();
    DownloadSoundManager::LanguageHelper = std::make_shared<DownLoadSoundHelper>();
    QuibChannel channel = BasicEntryInternalExt::Channel();
    // Both conditions must hold: Google bundles are enabled, and the channel is one of these two.
    AssetBundleManager::EnableGoogleBundle =
        GoogleBundleExtension::GoogleBundleEnabled() && (channel == QuibChannel::A005 || channel == QuibChannel::A023);
    AppSettings::PersistProvider = std::make_shared<QLProductAppSettingsPersistantProvider>();
    if (BasicEntry::IsIOSPlatform()) {
        QuibIOS::RegisterReceiveMemoryWarnningNotification();
        QuibIOS::StartWithTalkingData();
        QuibIOS::StartWithUmeng();
        QuibIOS::SetDataWithKeyAndValue("language", BasicEntryInternalExt::GetLanguage());
    }
    if (BasicEntry::IsAndroidPlatform() && !BasicEntryInternalExt::IsChannelInternational()) SharedPreferences::GetPushState();
    Window::KeepAwake();

    // The objects placed below the global one stay when the scene changes, because their parent
    // does.
    Ref<Object> global = QLProductEntry::Ins().GlobalObj();
    global->Add<CrashServiceStart>();
    Object::Create("AndroidEscape", global.Get())->Add<QuibAndroidEscapeController>();
    // The object may exist already, made by NativeMesasgeHandlerInitializer. Sharing it puts both
    // handlers under the one name that the phone's messages go to.
    Ref<Object> messages = Find(NativeMessageHandlerConsts::GAME_OBJECT_NAME);
    if (!messages) messages = Object::Create(NativeMessageHandlerConsts::GAME_OBJECT_NAME);
    // The check keeps a reused object from getting a second handler, which is meant to be a
    // singleton.
    if (!messages->Get<NativePluginEventHandler>()) messages->Add<NativePluginEventHandler>();
    messages->SetParent(global.Get());
    Object::Create("CrashReporter", global.Get())->Add<QLCrashReportScript>();
    ULog::Info("QLProductIntializerInternal 执行完成!");
}

}  // namespace quillo
