/*
 * Changes scenes in two steps that share static state. LoadScene records the names and opens the
 * scene "velmo-loading"; its VelmoLoading component then reads those names to load the loading
 * screen and the new scene.
 */
#include "core/VelmoSceneLoader.h"

#include "core/ReflectionUtil.h"
#include "core/VelmoCfg.h"

namespace quillo {

void VelmoSceneLoader::Describe(Type<VelmoSceneLoader>& type) {
    type.FullName("Quillo.Velmo.VelmoSceneLoader");
    type.Method<&VelmoSceneLoader::LoadSceneComplete>("LoadSceneComplete");
}

void VelmoSceneLoader::LoadScene(std::string next, const std::string& otherLoadingSceneName) {
    if (loadingStarted)
        engineLog.Error("当前正在加载:" + nextSceneName + ",即将覆盖为:" + next +
                        ", 极为不推荐在场景未加载完成之前加载新的场景,如此操作的结果不可预期!");
    // While loading, the scene being left is the one requested before, not the active one. From
    // "menu", LoadScene("a") and then LoadScene("b") make "a" the scene to return to, or keep
    // "menu" if "a" does not exist. This must run before nextSceneName is overwritten.
    const std::string& before = scenes.Active() == LOADING_SCENE_NAME || loadingStarted ? nextSceneName : scenes.Active();
    if (scenes.Exists(before)) lastSceneName = before;
    nextSceneName = std::move(next);
    loadingSceneName = otherLoadingSceneName.empty() ? VelmoCfgKeys::LoadingSceneName() : otherLoadingSceneName;
    scenes.Load(LOADING_SCENE_NAME);
    loadingStarted = true;
}

void VelmoSceneLoader::LoadSceneComplete() {
    loadingStarted = false;
    loadingSceneName.clear();
}

void VelmoLoading::Describe(Type<VelmoLoading>& type) { type.Field("hasGlobalPause", &VelmoLoading::hasGlobalPause); }

namespace {

void ShowLoadingScreen() {
    const std::string& name = VelmoSceneLoader::LoadingSceneName();
    scenes.Load(name.empty() ? VelmoCfgKeys::LoadingSceneName() : name, true);
}

}  // namespace

void VelmoLoading::OnCreated() {
    if (!hasGlobalPause) ShowLoadingScreen();
}

Routine VelmoLoading::Load() {
    if (hasGlobalPause) ShowLoadingScreen();
    co_await NextFrame();
    if (VelmoSceneLoader::NextSceneName().empty()) {
        engineLog.Error("下个场景名为空, 无法加载.");
        co_return;
    }
    auto loading = scenes.LoadHeld(VelmoSceneLoader::NextSceneName());
    if (!loading->done) co_await NextFrame();
    if (loading->failed) loading = scenes.LoadHeld(VelmoSceneLoader::LastSceneName());
    // The function is private, so it is reached by its registered name.
    ReflectionExtensions::Reflection(InfoOf<VelmoSceneLoader>()).Invoke("LoadSceneComplete");
    loading->allowed = true;
}

}  // namespace quillo
