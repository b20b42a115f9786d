#pragma once

#include "core/AppInitializer.h"
#include "core/AppSettings.h"
#include "core/Singletons.h"

namespace quillo {

// The first scene: initialises the application while the next scene loads, and opens that one when both are done and the
// phone's splash screen has ended.
class QLInitScene : public Component {
public:
    void EndInitScene();    // call when the splash has ended; ignored until the next scene is loading
    bool IsAbleToJumpNextScene() const;

    void OnCreated() override;
    void OnFirstFrame() override;

private:
    Routine LoadMainScene();
    std::shared_ptr<Loading> asyncOp;
    bool initSceneCanEnd = false;
};

// Called as the program loads. The engine sends no usage statistics, so only the log line is left.
struct QLProductForceInitialize {
    static void StopEngineFromSendingData() { ULog::Info("Engine统计已被阻止"); }
};

// The first initialiser: installs the product's services in the framework, and the objects that stay in every scene.
class QLProductIntializerInternal : public IAppInitializer {
public:
    void Initialize() override;
    static void Describe(Type<QLProductIntializerInternal>& type);
};

// Saves the settings in the application's private folder. Files of older versions elsewhere are still read.
class QLProductAppSettingsPersistantProvider : public AppSettingsPersistantProvider {
public:
    std::vector<std::string> FilePaths() override;
    bool Save(const std::string& filePath, const std::string& bytes) override;
    std::optional<std::string> Load(const std::string& filePath, bool fromBackUp) override;
};

class QLProductEntry : public LazyEasyAccess<QLProductEntry> {
public:
    Ref<Object> GlobalObj();    // stays across scenes; created again if destroyed

private:
    Ref<Object> globalObj;
};

// Folders of the company's editor; always empty here.
class QLProductEntryEditor : public LazyEasyAccess<QLProductEntryEditor> {
public:
    std::string RootDir() const { return ""; }
    std::string EditorResDir() const { return ""; }
};

}  // namespace quillo
