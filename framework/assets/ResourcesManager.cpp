#include "assets/ResourcesManager.h"

#include "assets/FileHelper.h"

namespace quillo {

std::shared_ptr<Asset> ResourcesManager::Load(const TypeInfo& type, const std::string& asset) {
    auto manager = AssetBundleManager::Ins();
    emLoadPattern pattern = LoadPattern->ResourcesLoadPattern();
    auto loaded = manager && pattern != emLoadPattern::Original ? manager->LoadAsset(type, asset) : nullptr;
    return loaded || pattern == emLoadPattern::AssetBundle ? loaded : LoadResources(type, asset);
}

std::shared_ptr<Asset> ResourcesManager::LoadResources(const TypeInfo& type, const std::string& asset) {
    return resources.Load(
        type, FileHelper::AbsoluteToRelativePath(RESOURCES_LOCAL_DIRECTORY, FileHelper::GetPathWithoutExtension(asset)));
}

std::shared_ptr<Loading> SceneResourcesManager::LoadSceneAsync(const std::string& sceneName, LoadSceneMode mode) {
    auto manager = AssetBundleManager::Ins();
    emLoadPattern pattern = LoadPattern->SceneLoadPattern();
    bool additive = mode == Additive;
    auto loading = manager && pattern != emLoadPattern::Original ? manager->LoadSceneAsync(sceneName, additive) : nullptr;
    bool isOwn = !loading && pattern != emLoadPattern::AssetBundle && scenes.Exists(sceneName);
    return isOwn ? scenes.Load(sceneName, additive) : loading;
}

bool SceneResourcesManager::LoadSceneAsync(std::shared_ptr<Loading>& operation, const std::string& sceneName,
                                           const Callback& callback, LoadSceneMode mode) {
    operation = LoadSceneAsync(sceneName, mode);
    if (operation && callback) CoroutineExecutor::Create(operation, [callback, sceneName] { callback(sceneName); });
    return operation != nullptr;
}

bool SceneResourcesManager::LoadSceneAsync(const std::string& sceneName, const Callback& callback, LoadSceneMode mode) {
    std::shared_ptr<Loading> operation;
    return LoadSceneAsync(operation, sceneName, callback, mode);
}

Ref<CoroutineExecutor> CoroutineExecutor::Create(std::function<void()> callback) {
    Ref<Object> object = Object::Create("CoroutineExecutor");
    object->KeepAcrossScenes();
    Ref<CoroutineExecutor> executor = object->Add<CoroutineExecutor>();
    executor->DoneCallback = std::move(callback);
    return executor;
}

void CoroutineExecutor::Create(std::shared_ptr<Loading> operation, std::function<void()> callback) {
    Ref<CoroutineExecutor> executor = Create(std::move(callback));
    executor->Start(executor->Run(operation ? executor->EndOf(operation) : Routine()));
}
void CoroutineExecutor::Create(Routine routine, std::function<void()> callback) {
    Ref<CoroutineExecutor> executor = Create(std::move(callback));
    executor->Start(executor->Run(routine));
}

Routine CoroutineExecutor::EndOf(std::shared_ptr<Loading> operation) { co_await LoadingEnd(operation); }

Routine CoroutineExecutor::Run(Routine routine) {
    if (routine) co_await routine;
    object->Destroy();
    if (DoneCallback) DoneCallback();
}

}  // namespace quillo
