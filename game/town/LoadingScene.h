#pragma once

#include "parts/Singleton.h"
#include "town/TownTables.h"
#include "world/Tween.h"

namespace police::town {

// The scenes of the town. Each value has the name of its scene. 主场景 is the officer's home, and 大地图 the crossroads
// at which friends wait for the officer's help. The prefix 剧情 marks scenes of the town's story: the supermarket is
// 剧情超市 in the story, and 超市 in other tasks.
enum class ProjectSceneEnum {
    欢迎界面 = 1, 主场景, 大地图, 剧情果蔬园, 果蔬园, 剧情森林跑酷, 森林跑酷, 剧情超市, 超市, 剧情河马家
};

// Loads a scene of the town. `Load` first opens the scene "Loading", which contains this component. The component then loads
// the wanted scene, or the officer's home if that scene doesn't exist.
class LoadingScene : public Component {
public:
    static void Load(ProjectSceneEnum sceneName);
    static void LoadMainTaskScene(TaskPlaceEnum place);    // loads the scene in which the town's story happens at `place`
    // Moves the main camera into a doorway, until the colour of the scene "Loading" behind it fills the screen.
    static Tween FlyInto(Ref<Object> doorway, float seconds);

    void OnFirstFrame() override { Start(LoadNext()); }
    static void Describe(Type<LoadingScene>&) {}

private:
    Routine LoadNext();
    inline static ProjectSceneEnum nextSceneName{};
    std::shared_ptr<Loading> async;
};

// Covers the screen while the scenes of the town change, and fades away once the next one has begun.
class LoadingCover : public Component {
public:
    void OnFirstFrame() override;
    static void Describe(Type<LoadingCover>&) {}
};

// Loads any scene by its name, while LoadingScene only loads scenes of the town. Set `nextSceneName`, and then open a scene
// that contains this component: the component loads the scene `nextSceneName`.
class LoadingManager : public Component {
public:
    inline static std::string nextSceneName;
    void OnFirstFrame() override;
    // Waits until the scene `ao` is loaded, but at least one second, and then opens it.
    Routine UntilLoadingDoneCoroutine(std::shared_ptr<Loading> ao);
    static void Describe(Type<LoadingManager>& type) { type.Static("nextSceneName", &nextSceneName); }

private:
    float time = 0;
};

}  // namespace police::town
