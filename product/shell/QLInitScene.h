#pragma once

#include "core/AppInitializer.h"
#include "core/AppSettings.h"
#include "core/Singletons.h"

namespace quillo {

// Component of the first scene. It initialises the application while the next scene loads. That scene opens when both are done
// and the phone's splash screen has ended.
class QLInitScene : public Component {
public:
    void EndInitScene();    // call when the phone's splash screen has ended; has no effect before this scene's first frame
    bool IsAbleToJumpNextScene() const;

    void OnCreated() override;
    void OnFirstFrame() override;

private:
    Routine LoadMainScene();
    std::shared_ptr<Loading> asyncOp;
    bool initSceneCanEnd = false;
};

// Called when the program loads. The engine itself sends no usage statistics, so this only writes a log line.
struct QLProductForceInitialize {
    static void StopEngineFromSendingData() { ULog::Info("Engine统计已被阻止"); }
};

// The initialiser that runs first. It gives the framework the services of the product, and creates the objects that stay in
// every scene.
class QLProductIntializerInternal : public IAppInitializer {
public:
    void Initialize() override;
    static void Describe(Type<QLProductIntializerInternal>& type);
};

// Saves the settings in the application's private folder. Also reads the files that older versions saved in other folders.
class QLProductAppSettingsPersistantProvider : public AppSettingsPersistantProvider {
public:
    std::vector<std::string> FilePaths() override;
    bool Save(const std::string& filePath, const std::string& bytes) override;
    std::optional<std::string> Load(const std::string& filePath, bool fromBackUp) override;
};

class QLProductEntry : public LazyEasyAccess<QLProductEntry> {
public:
    Ref<Object> GlobalObj();    // parent of objects that stay across scenes; created again if it was destroyed

private:
    Ref<Object> globalObj;
};

// Paths of folders that exist only in the company's editor. This program has no such folders, so all paths are "".
class QLProductEntryEditor : public LazyEasyAccess<QLProductEntryEditor> {
public:
    std::string RootDir() const { return ""; }
    std::string EditorResDir() const { return ""; }
};

}  // namespace quillo
