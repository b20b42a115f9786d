#pragma once

#include <string>

#include "world/World.h"

namespace quillo {

using namespace engine;

// Changes scenes. The scene "velmo-loading" replaces all scenes, shows the configured loading screen and loads the target. A
// later request replaces an earlier one. If the target does not exist, the previous scene is loaded.
class VelmoSceneLoader {
public:
    static constexpr const char* LOADING_SCENE_NAME = "velmo-loading";

    static void LoadScene(std::string nextSceneName, const std::string& otherLoadingSceneName = "");
    static bool IsLoading() { return loadingStarted; }
    static const std::string& NextSceneName() { return nextSceneName; }
    static const std::string& LoadingSceneName() { return loadingSceneName; }
    static const std::string& LastSceneName() { return lastSceneName; }    // the scene to load if the target does not exist

    static void Describe(Type<VelmoSceneLoader>& type);

private:
    static void LoadSceneComplete();    // the loading scene calls it by name

    inline static bool loadingStarted = false;
    inline static std::string nextSceneName, loadingSceneName, lastSceneName;
};

// For the scene "velmo-loading": loads the loading screen, then the target.
class VelmoLoading : public Component {
public:
    bool hasGlobalPause = false;    // true: opens the loading screen in the first frame, not at creation

    void OnCreated() override;
    void OnFirstFrame() override { Start(Load()); }
    static void Describe(Type<VelmoLoading>& type);

private:
    Routine Load();
};

}  // namespace quillo
