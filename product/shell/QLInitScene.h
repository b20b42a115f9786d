#pragma once

#include "core/AppInitializer.h"
#include "core/AppSettings.h"
#include "core/Singletons.h"

namespace quillo {

// The program's first scene: starts the application up while the first real scene is being read, and goes on to it once
// both are done and the phone's splash is over.
class QLInitScene : public Component {
public:
    void EndInitScene();    // the splash is over; counts only once the next scene is on its way
    bool IsAbleToJumpNextScene() const;

    void OnCreated() override;
    void OnFirstFrame() override;

private:
    Routine LoadMainScene();
    std::shared_ptr<Loading> asyncOp;
    bool initSceneCanEnd = false;
};

// The product's own word against the engine's usage statistics, as the program loads.
struct QLProductForceInitialize {
    static void StopEngineFromSendingData() { ULog::Info("Engine统计已被阻止"); }
};

// The first step of the start-up: what the product gives to the framework, and what it keeps running beside every scene.
class QLProductIntializerInternal : public IAppInitializer {
public:
    void Initialize() override;
    static void Describe(Type<QLProductIntializerInternal>& type);
};

// Keeps the settings in the application's private folder; those that an older version left elsewhere are still read.
class QLProductAppSettingsPersistantProvider : public AppSettingsPersistantProvider {
public:
    std::vector<std::string> FilePaths() override;
    bool Save(const std::string& filePath, const std::string& bytes) override;
    std::optional<std::string> Load(const std::string& filePath, bool fromBackUp) override;
};

class QLProductEntry : public LazyEasyAccess<QLProductEntry> {
public:
    Ref<Object> GlobalObj();    // kept across scenes; made anew if it is gone

private:
    Ref<Object> globalObj;
};

// Folders of the makers' editor. There is none here.
class QLProductEntryEditor : public LazyEasyAccess<QLProductEntryEditor> {
public:
    std::string RootDir() const { return ""; }
    std::string EditorResDir() const { return ""; }
};

}  // namespace quillo
