/*
 * Changes scenes by way of the scene "Loading". Load keeps its target in a static field, because
 * the component that reads it belongs to the scene opened next and doesn't exist yet. Once that
 * component starts, LoadNext turns the value into a scene name and loads it.
 */
#include "town/LoadingScene.h"

#include "ui/Canvas.h"
#include "view/Camera.h"

namespace police::town {

void LoadingScene::Load(ProjectSceneEnum sceneName) {
    nextSceneName = sceneName;
    scenes.Load("Loading");
}

void LoadingScene::LoadMainTaskScene(TaskPlaceEnum place) {
    switch (place) {
        case TaskPlaceEnum::森林: return Load(ProjectSceneEnum::剧情森林跑酷);
        case TaskPlaceEnum::超市: return Load(ProjectSceneEnum::剧情超市);
        case TaskPlaceEnum::果蔬园: return Load(ProjectSceneEnum::剧情果蔬园);
        case TaskPlaceEnum::河马家: return Load(ProjectSceneEnum::剧情河马家);
    }
}

Tween LoadingScene::FlyInto(Ref<Object> doorway, float seconds) {
    // The offset is added in world axes, so it doesn't turn with the doorway.
    return MoveTo(Camera::Main()->object, doorway->Position() + Vec3(-0.03f, 0.75f, -0.6f), seconds);
}

Routine LoadingScene::LoadNext() {
    std::string name = InfoOf<ProjectSceneEnum>().NameOf(int(nextSceneName));
    if (!scenes.Exists(name)) {
        DebugBuild::LogError("there is no scene " + name);
        name = InfoOf<ProjectSceneEnum>().NameOf(int(ProjectSceneEnum::主场景));
    }
    async = scenes.Load(name);
    co_await LoadingEnd(async);
}

void LoadingCover::OnFirstFrame() {
    // Otherwise the cover would vanish with the old scene, before it could fade.
    object->KeepAcrossScenes();
    scenes.onActiveChanged.Add(this, [this] {
        Ref<CanvasGroup> group = Get<CanvasGroup>();
        TweenTo(group.Get(), group->alpha, 0, 0.35f).After(0.25f).OnComplete(this, [this] { object->Destroy(); });
    });
}

void LoadingManager::OnFirstFrame() {
    if (!nextSceneName.empty()) scenes.Load(nextSceneName);
}

Routine LoadingManager::UntilLoadingDoneCoroutine(std::shared_ptr<Loading> ao) {
    while (!ao->done && ao->progress < 0.9f) {    // a scene that is not yet allowed stops at 0.9
        time += clocks.frame;
        co_await NextFrame();
    }
    DebugBuild::Log("why");
    // A load that took 0.4 s waits another 0.6 s here; one that took a second or more opens at
    // once.
    if (time < 1) co_await GameSeconds(1 - time);
    ao->allowed = true;
}

}  // namespace police::town
