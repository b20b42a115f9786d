#pragma once

#include <string>

#include "world/World.h"

namespace quillo {

using namespace engine;

// The road of every scene change: the scene "velmo-loading" replaces all, shows the configured loading screen on top of
// itself, and brings the target in. A later request replaces an earlier one; when there is no such scene, the one before it
// comes.
class VelmoSceneLoader {
public:
    static constexpr const char* LOADING_SCENE_NAME = "velmo-loading";

    static void LoadScene(std::string nextSceneName, const std::string& otherLoadingSceneName = "");
    static bool IsLoading() { return loadingStarted; }
    static const std::string& NextSceneName() { return nextSceneName; }
    static const std::string& LoadingSceneName() { return loadingSceneName; }
    static const std::string& LastSceneName() { return lastSceneName; }    // the target before, or whence the change began

    static void Describe(Type<VelmoSceneLoader>& type);

private:
    static void LoadSceneComplete();    // the loading scene calls it by name

    inline static bool loadingStarted = false;
    inline static std::string nextSceneName, loadingSceneName, lastSceneName;
};

// In the scene "velmo-loading": brings in the loading screen, then the target.
class VelmoLoading : public Component {
public:
    bool hasGlobalPause = false;    // the loading screen comes on the first frame, not at creation

    void OnCreated() override;
    void OnFirstFrame() override { Start(Load()); }
    static void Describe(Type<VelmoLoading>& type);

private:
    Routine Load();
};

}  // namespace quillo
