#pragma once

#include "parts/Singleton.h"
#include "town/TownTables.h"

namespace police::town {

// The town's scenes by name: the way in, the officer's home, the map of the town, and the games played at its places.
enum class ProjectSceneEnum {
    欢迎界面 = 1, 主场景, 大地图, 剧情果蔬园, 果蔬园, 剧情森林跑酷, 森林跑酷, 剧情超市, 超市, 剧情河马家
};

// Leads from one scene of the town to the next, by way of a scene "Loading" that holds this component. If the next one
// cannot come, home does.
class LoadingScene : public Component {
public:
    static void Load(ProjectSceneEnum sceneName);
    static void LoadMainTaskScene(TaskPlaceEnum place);    // the story that is played there

    void OnFirstFrame() override { Start(LoadNext()); }
    static void Describe(Type<LoadingScene>&) {}

private:
    Routine LoadNext();
    inline static ProjectSceneEnum nextSceneName{};
    std::shared_ptr<Loading> async;
};

// Loads any scene by name, and shows its own for a second at least.
class LoadingManager : public Component {
public:
    inline static std::string nextSceneName;
    void OnFirstFrame() override;
    Routine UntilLoadingDoneCoroutine(std::shared_ptr<Loading> ao);    // lets a scene in that was held back
    static void Describe(Type<LoadingManager>& type) { type.Static("nextSceneName", &nextSceneName); }

private:
    float time = 0;
};

}  // namespace police::town
