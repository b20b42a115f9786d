#pragma once

#include <string>

#include "world/World.h"

namespace quillo {

using namespace engine;

// Changes to another scene and shows a loading screen meanwhile. If the new scene does not exist, loads the previous one again.
// A second LoadScene during loading replaces the first. The scene "velmo-loading" does the work, see VelmoLoading.
class VelmoSceneLoader {
public:
    static constexpr const char* LOADING_SCENE_NAME = "velmo-loading";

    // Without `otherLoadingSceneName`, shows the loading screen that the configuration names.
    static void LoadScene(std::string nextSceneName, const std::string& otherLoadingSceneName = "");
    static bool IsLoading() { return loadingStarted; }
    static const std::string& NextSceneName() { return nextSceneName; }
    static const std::string& LoadingSceneName() { return loadingSceneName; }
    static const std::string& LastSceneName() { return lastSceneName; }    // loaded again if the new scene does not exist

    static void Describe(Type<VelmoSceneLoader>& type);

private:
    static void LoadSceneComplete();    // VelmoLoading calls this function by name

    inline static bool loadingStarted = false;
    inline static std::string nextSceneName, loadingSceneName, lastSceneName;
};

// Component of the scene "velmo-loading". Loads the loading screen, then the new scene.
class VelmoLoading : public Component {
public:
    // Pauses nothing, despite the name. If true, the loading screen loads in the first frame instead of in OnCreated.
    bool hasGlobalPause = false;

    void OnCreated() override;
    void OnFirstFrame() override { Start(Load()); }
    static void Describe(Type<VelmoLoading>& type);

private:
    Routine Load();
};

}  // namespace quillo
