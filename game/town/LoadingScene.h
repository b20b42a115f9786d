#pragma once

#include "parts/Singleton.h"
#include "town/TownTables.h"

namespace police::town {

// The town's scenes by name: welcome, the officer's home, the map of the town, and the games at its places.
enum class ProjectSceneEnum {
    欢迎界面 = 1, 主场景, 大地图, 剧情果蔬园, 果蔬园, 剧情森林跑酷, 森林跑酷, 剧情超市, 超市, 剧情河马家
};

// Changes between the scenes of the town through the scene "Loading", which contains this component. If the next scene doesn't
// exist, the officer's home is loaded.
class LoadingScene : public Component {
public:
    static void Load(ProjectSceneEnum sceneName);
    static void LoadMainTaskScene(TaskPlaceEnum place);    // loads the scene of the story at this place

    void OnFirstFrame() override { Start(LoadNext()); }
    static void Describe(Type<LoadingScene>&) {}

private:
    Routine LoadNext();
    inline static ProjectSceneEnum nextSceneName{};
    std::shared_ptr<Loading> async;
};

// Loads the scene `nextSceneName` as soon as its own scene opens.
class LoadingManager : public Component {
public:
    inline static std::string nextSceneName;
    void OnFirstFrame() override;
    // Waits until the scene `ao` is loaded, at least a second, and then opens it.
    Routine UntilLoadingDoneCoroutine(std::shared_ptr<Loading> ao);
    static void Describe(Type<LoadingManager>& type) { type.Static("nextSceneName", &nextSceneName); }

private:
    float time = 0;
};

}  // namespace police::town
