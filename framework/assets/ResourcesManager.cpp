#include "assets/ResourcesManager.h"

#include "assets/FileHelper.h"

namespace quillo {

std::shared_ptr<Asset> ResourcesManager::Load(const TypeInfo& type, const std::string& asset) {
    auto manager = AssetBundleManager::Ins();
    auto loaded = manager && LoadPattern != emLoadPattern::Original ? manager->LoadAsset(type, asset) : nullptr;
    return loaded || LoadPattern == emLoadPattern::AssetBundle ? loaded : LoadResources(type, asset);
}

std::shared_ptr<Asset> ResourcesManager::LoadResources(const TypeInfo& type, const std::string& asset) {
    return resources.Load(
        type, FileHelper::AbsoluteToRelativePath(RESOURCES_LOCAL_DIRECTORY, FileHelper::GetPathWithoutExtension(asset)));
}

std::shared_ptr<Loading> SceneResourcesManager::LoadSceneAsync(const std::string& sceneName, bool additive,
                                                               std::function<void(const std::string&)> callback) {
    auto manager = AssetBundleManager::Ins();
    auto loading =
        manager && LoadPattern != emLoadPattern::Original ? manager->LoadSceneAsync(sceneName, additive) : nullptr;
    if (!loading && LoadPattern != emLoadPattern::AssetBundle && scenes.Exists(sceneName))
        loading = scenes.Load(sceneName, additive);
    if (loading && callback) CoroutineExecutor::Create(loading, [callback, sceneName] { callback(sceneName); });
    return loading;
}

Ref<CoroutineExecutor> CoroutineExecutor::Create() {
    Ref<Object> object = Object::Create("CoroutineExecutor");
    object->KeepAcrossScenes();
    return object->Add<CoroutineExecutor>();
}

void CoroutineExecutor::Create(std::shared_ptr<Loading> operation, std::function<void()> callback) {
    Ref<CoroutineExecutor> executor = Create();
    executor->Start(executor->Run(operation ? executor->EndOf(operation) : Routine(), callback));
}
void CoroutineExecutor::Create(Routine routine, std::function<void()> callback) {
    Ref<CoroutineExecutor> executor = Create();
    executor->Start(executor->Run(routine, callback));
}

Routine CoroutineExecutor::EndOf(std::shared_ptr<Loading> operation) { co_await LoadingEnd(operation); }

Routine CoroutineExecutor::Run(Routine routine, std::function<void()> callback) {
    if (routine) co_await routine;
    object->Destroy();
    if (callback) callback();
}

}  // namespace quillo
