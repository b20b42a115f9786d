#include "assets/AssetBundleManager.h"

#include <filesystem>

#include "assets/GoogleBundleExtension.h"
#include "base/Text.h"
#include "base/Threads.h"
#include "device/Phone.h"

namespace quillo {

std::string Common::INITIAL_PATH() { return resources.folder + "/streaming/app/AssetBundle/Android"; }
std::string Common::PATH() { return phone.DataFolder() + "/AssetBundle/Android"; }

void AssetBundleManager::Describe(Type<AssetBundleManager>& type) {
    type.FullName("Quillo.Velmo.AssetBundleManager.AssetBundleManager");
    type.Property("IsReady", &AssetBundleManager::IsReady);
}

void AssetBundleManager::OnAwake() { object->KeepAcrossScenes(); }

Routine AssetBundleManager::Launch() {
    isReady = false;
    errorCode = emErrorCode::None;
    // The worker fills a manifest of its own; the main thread takes it over when it is whole.
    struct Reading { ResourcesManifest manifest; std::atomic<int> result = -1; };
    auto reading = std::make_shared<Reading>();
    std::string file = Common::INITIAL_PATH() + "/" + Common::RESOURCES_MANIFEST_FILE_NAME;
    RunOnWorker([reading, file] { reading->result = reading->manifest.Load(file); });
    co_await Until([reading] { return reading->result >= 0; });
    engineLog.Info("res_full_name 路径: " + file);
    if (reading->result == 0) {
        errorCode = emErrorCode::LoadResourcesManiFestFailed;
        engineLog.Error("[AssetBundleError] - LoadResourcesManiFestFailed\n加载主配置文件失败");
    }
    manifest = std::move(reading->manifest);
    version = manifest.Data.Version;
    isReady = errorCode == emErrorCode::None;
    engineLog.Info("数据量：" + std::to_string(manifest.Data.AssetBundles.size()));
}

bool AssetBundleManager::IsExist(const std::string& bundleName) const {
    auto bundle = isReady ? manifest.Find(bundleName) : nullptr;
    return bundle && (bundle->IsNative || std::filesystem::exists(Common::PATH() + "/" + bundle->AssetBundleNameWithVersion()));
}

std::shared_ptr<BundleArchive> AssetBundleManager::LoadAssetBundle(const std::string& name) {
    for (Group* group : {&assetbundle_permanent_, &assetbundle_cache_, &assetbundle_temporary_})
        if (auto held = group->find(name); held != group->end()) return held->second;
    auto record = manifest.Find(name);
    if (!record) return nullptr;
    std::shared_ptr<BundleArchive> packed = EnableGoogleBundle ? GoogleBundleExtension::LoadAssetBundleFromPath(name) : nullptr;
    std::string path = (record->IsNative ? Common::INITIAL_PATH() : Common::PATH()) + "/" + record->AssetBundleNameWithVersion();
    auto bundle = packed ? packed : BundleArchive::Open(path);
    if (!bundle) engineLog.Info(path + " is error");
    (record->IsPermanent ? assetbundle_permanent_ : assetbundle_temporary_)[name] = bundle;
    return bundle;
}

std::shared_ptr<BundleArchive> AssetBundleManager::GetAssetBundleByName(const std::string& name) {
    if (!isReady) return nullptr;
    for (const std::string& dependency : manifest.GetAllDependencies(name))
        if (!LoadAssetBundle(dependency)) {
            engineLog.Warning(name + "'s Dependencie AssetBundle can't find. Name is " + dependency + "!");
            return nullptr;
        }
    return LoadAssetBundle(name);
}

std::shared_ptr<Asset> AssetBundleManager::LoadAsset(const TypeInfo& type, const std::string& asset, bool unloadAssetBundle) {
    if (!isReady) return nullptr;
    std::string path = Lower(asset);
    std::shared_ptr<Asset> loaded;
    for (const std::string& name : manifest.GetAllAssetBundleName(path))
        if (auto bundle = GetAssetBundleByName(name)) {
            loaded = bundle->Load(type, path);
            break;
        }
    if (!unloadAssetBundle) assetbundle_cache_.merge(assetbundle_temporary_);
    assetbundle_temporary_.clear();
    return loaded;
}

void AssetBundleManager::UnloadAllAssetBundle() {
    assetbundle_cache_.clear();
    assetbundle_permanent_.clear();
}

// --- Start-up ---

void AssetBundleManagerInitializer::Describe(Type<AssetBundleManagerInitializer>& type) { type.Base<IAppAsyncInitializer>(); }

bool AssetBundleManagerInitializer::Done() const {
    auto manager = AssetBundleManager::Ins();
    return !manager || manager->IsReady() || manager->IsFailed();
}

void AssetBundleManagerInitializer::Initialize() {
    if (AssetBundleManager::Ins()) return;
    auto manager = Object::Create("[AssetBundleManager]")->Add<AssetBundleManager>();
    manager->Start(manager->Launch());
}

}  // namespace quillo
