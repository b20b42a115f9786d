/*
 * Launches the bundle system from its manifests, then finds, opens and closes bundles by name.
 * Launch and LaunchSync both go through LaunchPre, ReadShipped and TakeOver, which sets isReady. A
 * load opens the dependencies, then the bundle itself, and files each result in the permanent or
 * temporary group. Afterwards LoadAsset and LoadScene drop the temporary group or move it to the
 * cache. Held searches all three groups, so a bundle that has an entry is not opened again.
 */
#include "assets/AssetBundleManager.h"

#include <algorithm>
#include <filesystem>

#include "assets/GoogleBundleExtension.h"
#include "base/Files.h"
#include "base/Text.h"
#include "core/EasyCoroutine.h"
#include "core/VelmoCfg.h"

namespace quillo {

void AssetBundleManager::Describe(Type<AssetBundleManager>& type) {
    type.FullName("Quillo.Velmo.AssetBundleManager.AssetBundleManager");
    type.Property("IsReady", &AssetBundleManager::IsReady);
}

void AssetBundleManager::OnAwake() {
    Platform::Init();
    object->KeepAcrossScenes();
    if (VelmoCfg::App().GetBool("is_copy_streamingassets_ab")) Start(CopyNativeBundles());
}

// --- Launch ---

// The two manifests that came with the application, and what was wrong with them.
struct AssetBundleManager::Shipped {
    ResourcesManifest manifest;
    ResourcesPackages packages;
    std::string manifestError, packagesError;    // "" when all is well
};

// Static, and returns everything by value, so on the worker thread it touches no member of the
// manager. Errors are collected as text for TakeOver to log.
AssetBundleManager::Shipped AssetBundleManager::ReadShipped(bool fromPackage) {
    Shipped read;
    const std::string manifest = Common::GetInitialFileFullName(Common::RESOURCES_MANIFEST_FILE_NAME);
    const std::string packages = Common::GetInitialFileFullName(Common::RESOURCES_PACKAGE_FILE_NAME);
    const std::string failed = "加载主配置文件失败";
    if (!fromPackage) {
        if (!read.manifest.Load(manifest)) read.manifestError = failed;
        if (!read.packages.Load(packages)) read.packagesError = "没有正确加载Packge配置文件";
        return read;
    }
    try {
        std::filesystem::create_directories(Common::PATH());
    } catch (const std::exception& exception) {
        engineLog.Exception(exception);
    }
    try {
        if (!read.manifest.LoadFromBytes(ReadFile(manifest))) read.manifestError = failed + ":无法转换数据";
    } catch (const IOException& exception) {
        read.manifestError = failed + ":" + exception.what();
    }
    if (Exists(packages) && !read.packages.Load(packages))    // it is optional
        read.packagesError = "加载Package配置文件失败";
    return read;
}

// With isReady false and the code None, WaitForLaunch returns false until the launch ends. The old
// error code must go, since TakeOver would otherwise take it for a failure of the new launch.
void AssetBundleManager::LaunchPre() {
    isReady = false;
    errorCode = emErrorCode::None;
    manifest = {};    // empty until the new one is complete
    packages = {};
}

Routine AssetBundleManager::Launch(bool fromPackage) {
    LaunchPre();
    if (fromPackage) {
        ULog::Info("initial_full_name 路径: " + Common::GetInitialFileFullName(Common::RESOURCES_MANIFEST_FILE_NAME));
        ULog::Info("initial_pkg_full_name 路径: " + Common::GetInitialFileFullName(Common::RESOURCES_PACKAGE_FILE_NAME));
    } else {
        engineLog.Info("res_full_name 路径: " + Common::GetInitialFileFullName(Common::RESOURCES_MANIFEST_FILE_NAME));
    }
    TakeOver(co_await OnWorker([fromPackage] { return ReadShipped(fromPackage); }));
}

void AssetBundleManager::LaunchSync() {
    LaunchPre();
    engineLog.Info("res_full_name 路径: " + Common::GetInitialFileFullName(Common::RESOURCES_MANIFEST_FILE_NAME));
    Shipped shipped = ReadShipped(false);
    // Error stores the code and logs a warning. The exchange empties the message, so TakeOver does
    // not log it again, but the stored code still makes it leave isReady false.
    if (!shipped.manifestError.empty())
        Error(emErrorCode::LoadResourcesManiFestFailed, std::exchange(shipped.manifestError, ""));
    TakeOver(std::move(shipped));
}

std::string AssetBundleManager::ErrorStr(emErrorCode code, const std::string& message) {
    errorCode = code;
    return "[AssetBundleError] - " + NameOf(code) + (message.empty() ? "" : "\n" + message);
}

// ErrorStr also stores the error code, so a manifest error makes the launch fail, while a packages
// error is only a warning and the launch can still succeed.
void AssetBundleManager::TakeOver(Shipped shipped) {
    if (!shipped.manifestError.empty())
        engineLog.Error(ErrorStr(emErrorCode::LoadResourcesManiFestFailed, shipped.manifestError));
    if (!shipped.packagesError.empty()) engineLog.Warning(shipped.packagesError);
    manifest = std::move(shipped.manifest);
    packages = std::move(shipped.packages);
    version = manifest.Data.Version;
    // Set after the manifests have been moved in, because the queries read them as soon as isReady
    // is true.
    isReady = !IsFailed();
    engineLog.Info("数据量：" + std::to_string(manifest.Data.AssetBundles.size()));
}

// Works after a failed launch too, as WaitForLaunch is then true. The result true means that a new
// launch was started, not that it succeeded.
bool AssetBundleManager::Relaunch() {
    if (!WaitForLaunch()) return false;
    UnloadAllAssetBundle();
    Start(Launch());
    return true;
}

void AssetBundleManager::RefreshConfig(const ResourcesManifest* newManifest, const ResourcesPackages* newPackages) {
    if (newManifest && newManifest->Md5String != manifest.Md5String) {
        manifest = *newManifest;
        engineLog.Info("更新ResourcesManifest,新MD5:" + manifest.Md5String);
    }
    if (newPackages && newPackages->Md5String != packages.Md5String) {
        packages = *newPackages;
        engineLog.Info("更新PackageManifest,新MD5:" + packages.Md5String);
    }
}

Routine AssetBundleManager::CopyNativeBundles() {
    co_await Until([this] { return WaitForLaunch(); });
    auto bundles = manifest.Data.AssetBundles;    // a copy, since the manifest may change meanwhile
    for (const auto& [name, bundle] : bundles) {
        std::string file = bundle.AssetBundleNameWithVersion();
        // Awaiting inside the loop copies one file at a time. A later run copies only the files
        // that are still absent.
        if (bundle.IsNative && !Exists(Common::GetFileFullName(file))) co_await Common::StartCopyInitialFile(file);
    }
}

// --- Queries ---

bool AssetBundleManager::IsExist(const std::string& bundleName) const {
    auto bundle = isReady ? manifest.Find(bundleName) : nullptr;
    return bundle && (bundle->IsNative || Exists(Common::GetFileFullName(bundle->AssetBundleNameWithVersion())));
}

bool AssetBundleManager::IsAssetExist(const std::string& asset) const {
    return std::ranges::any_of(FindAllAssetBundleNameByAsset(asset),
                               [this](const std::string& bundle) { return IsExist(bundle); });
}

bool AssetBundleManager::IsExistPackage(const std::string& packageName) const {
    // An empty name gives false, but a package for which FindDownloadFullNames lists no files
    // gives true, since all_of holds for an empty range.
    return isReady && !packageName.empty() &&
           std::ranges::all_of(packages.FindDownloadFullNames(packageName, manifest),
                               [](const auto& item) { return Exists(Common::GetFileFullName(item.Name)); });
}

bool AssetBundleManager::IsExistPackage(const Names& packageNames) const {
    return isReady && std::ranges::all_of(packageNames, [this](const std::string& name) { return IsExistPackage(name); });
}

AssetBundleManager::Names AssetBundleManager::FindAllAssetBundleNameByAsset(const std::string& asset) const {
    return isReady ? manifest.GetAllAssetBundleName(asset) : Names();
}
std::string AssetBundleManager::FindAssetBundleNameByScene(const std::string& sceneName) const {
    return isReady ? manifest.GetAssetBundleNameBySceneLevelName(sceneName) : "";
}
AssetBundleManager::Names AssetBundleManager::FindAllAssetBundleFilesNameByPackage(const std::string& packageName) const {
    return isReady ? packages.FindAssetBundles(packageName, manifest) : Names();
}
AssetBundleManager::Names AssetBundleManager::FindAllAssetNames(const std::string& bundleName) {
    Bundle bundle = LoadAssetBundle(bundleName);
    return bundle ? bundle->AssetNames() : Names();
}

// --- Assets and scenes ---

std::shared_ptr<Asset> AssetBundleManager::LoadAsset(const TypeInfo& type, const std::string& asset,
                                                     bool unloadAssetBundle, bool) {
    std::string path = Lower(asset);
    Names names = FindAllAssetBundleNameByAsset(path);
    if (names.empty()) return nullptr;
    std::shared_ptr<Asset> loaded;
    // The first bundle that opens decides the result. With names {a, b}, if a does not open, b is
    // tried; if a opens but yields null for the path, b is not.
    for (const std::string& name : names)
        if (Bundle bundle = LoadAssetBundleAndDependencies(name)) {
            if (EnableGoogleBundle && GoogleBundleExtension::IsPathValid(name)) path = GoogleBundleExtension::ConvertLangByPath(path);
            loaded = bundle->Load(type, path);
            break;
        }
    // Runs even if no bundle has opened: when unloading, it also removes the null entries of
    // failed bundles from the temporary group, so the next call tries their files again.
    DisposeAssetBundleTemporary(unloadAssetBundle);
    return loaded;
}

// Opens the bundles before it returns; only reading the asset is left to the request. The request
// shares ownership of the bundle, so emptying the groups does not close it early. It holds a
// reference to type, which must outlive it.
AssetBundleManager::AssetRequest AssetBundleManager::LoadAssetAsync(const TypeInfo& type, const std::string& asset) {
    std::string path = Lower(asset);
    for (const std::string& name : FindAllAssetBundleNameByAsset(path))
        if (Bundle bundle = LoadAssetBundleAndDependencies(name))
            return std::make_shared<AssetRequest::element_type>([bundle, &type, path] { return bundle->Load(type, path); });
    return nullptr;
}

bool AssetBundleManager::LoadScene(const std::string& sceneName, bool additive, bool unloadAssetBundle, bool) {
    if (!isReady) return false;
    if (!IsSceneExist(sceneName)) return true;
    bool loads = LoadSceneAsync(sceneName, additive) != nullptr;
    if (loads) DisposeAssetBundleTemporary(unloadAssetBundle);
    return loads;
}

std::shared_ptr<Loading> AssetBundleManager::LoadSceneAsync(const std::string& sceneName, bool additive) {
    std::string name = FindAssetBundleNameByScene(sceneName);
    if (name.empty()) return nullptr;
    engineLog.Info(name);
    Bundle bundle = LoadAssetBundleAndDependencies(name);
    if (!bundle) {
        engineLog.Warning("AssetBundleManager.LoadScene() - Can't Load AssetBundle(" + name + ")");
        UnloadAssetBundleTemporary();    // so that the next call tries the file again
        return nullptr;
    }
    // Reads the scene text before scenes.Load, so a bundle that lacks it gives null without
    // starting a scene load.
    auto scene = bundle->Load<TextFile>(manifest.FindScene(sceneName)->ScenePath);
    if (!scene) return nullptr;
    auto loading = scenes.Load(sceneName, additive);
    loading->text = scene->text;
    return loading;
}

// --- Bundles ---

namespace {

std::string FileOf(const ResourcesManifestData::AssetBundle& bundle) {
    std::string name = bundle.AssetBundleNameWithVersion();
    return bundle.IsNative ? Common::GetInitialFileFullName(name) : Common::GetFileFullName(name);
}

std::shared_ptr<BundleArchive> OpenBundle(const std::string& file) {
    auto bundle = BundleArchive::Open(file);
    if (!bundle) engineLog.Info(file + " is error");
    return bundle;
}

void WarnOfDependency(const std::string& name, const std::string& dependency) {
    engineLog.Warning(name + "'s Dependencie AssetBundle can't find. Name is " + dependency + "!");
}

}  // namespace

// A null pointer means no entry, while a pointer to a null bundle means that opening failed
// earlier. The pointer leads into the map, so copy the bundle before its entry can be removed.
const AssetBundleManager::Bundle* AssetBundleManager::Held(const std::string& name) const {
    for (const Group* group : {&assetbundle_permanent_, &assetbundle_cache_, &assetbundle_temporary_})
        if (auto held = group->find(name); held != group->end()) return &held->second;
    return nullptr;
}

AssetBundleManager::Bundle AssetBundleManager::LoadAssetBundle(const std::string& name) {
    if (!WaitForLaunch()) return nullptr;
    if (const Bundle* held = Held(name)) return *held;
    auto record = manifest.Find(name);
    if (!record) return nullptr;
    Bundle bundle;
    if (EnableGoogleBundle && BasicEntry::IsAndroidPlatform() && GoogleBundleExtension::IsPathValid(name)) {
        bundle = GoogleBundleExtension::LoadAssetBundleFromPath(name);
        if (!bundle) {
            engineLog.Info("google_bundle_load error: " + name);
            ULog::Error("无法加载谷歌bundle文件，恢复成默认bundle加载方式");
        }
    }
    if (!bundle) bundle = OpenBundle(FileOf(*record));
    AddAssetBundle(name, bundle);
    return bundle;
}

AssetBundleManager::Bundle AssetBundleManager::LoadAssetBundleAndDependencies(const std::string& name) {
    // LoadAssetBundle does not follow dependencies, so only those listed here are opened. If a
    // bundle needs b and c, and c fails, the bundle itself is not opened and b stays in its group.
    for (const std::string& dependency : manifest.GetAllDependencies(name))
        if (!LoadAssetBundle(dependency)) return WarnOfDependency(name, dependency), nullptr;
    return LoadAssetBundle(name);
}

AssetBundleManager::BundleRequest AssetBundleManager::LoadAssetBundleAsync(const std::string& name) {
    auto record = manifest.Find(name);
    if (!record || Held(name)) return nullptr;
    // The path is worked out here and captured by value, so the worker does not read the manifest,
    // which may change meanwhile.
    return std::make_shared<BundleRequest::element_type>([file = FileOf(*record)] { return OpenBundle(file); });
}

AssetBundleManager::BundleRequest AssetBundleManager::GetAssetBundleAsyncByName(const std::string& name) {
    for (const std::string& dependency : manifest.GetAllDependencies(name)) {
        if (Held(dependency)) continue;
        BundleRequest request = LoadAssetBundleAsync(dependency);
        // Held has been ruled out above, so null here means that the manifest does not list the
        // dependency. Requests already started for earlier dependencies are not cancelled.
        if (!request) return WarnOfDependency(name, dependency), nullptr;
        BehaviourExtension::InvokeWaitForYieldInstruction(
            *this, [this, dependency, request] { AddAssetBundle(dependency, request->Result()); }, request);
    }
    return LoadAssetBundleAsync(name);
}

// A bundle that the manifest does not list is not kept. An entry of the same name in the chosen
// group is replaced.
void AssetBundleManager::AddAssetBundle(const std::string& name, Bundle bundle) {
    if (auto record = manifest.Find(name))
        (record->IsPermanent ? assetbundle_permanent_ : assetbundle_temporary_)[name] = std::move(bundle);
}

void AssetBundleManager::DisposeAssetBundleTemporary(bool unloadAssetBundle) {
    if (unloadAssetBundle) UnloadAssetBundleTemporary();
    else SaveAssetBundleToCache();
}

void AssetBundleManager::SaveAssetBundleToCache() {
    // merge moves only names that the cache lacks. With a in the cache and both a and b in the
    // temporary group, b moves, the cached a stays, and clear drops the other a.
    assetbundle_cache_.merge(assetbundle_temporary_);
    assetbundle_temporary_.clear();
}

// Searches in the same order as Held, so it removes the entry that Held would return.
void AssetBundleManager::UnloadAssetBundle(const std::string& bundleName, bool) {
    for (Group* group : {&assetbundle_permanent_, &assetbundle_cache_, &assetbundle_temporary_})
        if (group->erase(bundleName)) return;
}

// Also drops the null entries of bundles that failed to open, so the next load tries their files
// again.
void AssetBundleManager::UnloadAssetBundleCache(bool) { assetbundle_cache_.clear(); }
void AssetBundleManager::UnloadAllAssetBundle(bool) {
    UnloadAssetBundleCache();
    UnloadAssetBundlePermanent();
}

Routine AssetBundleManager::_WaitUnloadAssetBundleCacheFor(std::shared_ptr<Loading> operation) {
    // Without an operation there is no wait, and the cache is emptied at once. The parameter is
    // taken by value, so the coroutine keeps the operation alive while it waits.
    if (operation) co_await LoadingEnd(operation);
    UnloadAssetBundleCache();
}

// --- Start-up ---

void AssetBundleManagerInitializer::Describe(Type<AssetBundleManagerInitializer>& type) {
    type.Base<IAppAsyncInitializer>();
}

void AssetBundleManagerInitializer::Initialize() {
    // An existing manager is left as it is, without a second launch, and task keeps its default
    // value.
    if (AssetBundleManager::Ins()) return;
    auto manager = Object::Create("[AssetBundleManager]")->Add<AssetBundleManager>();
    task = manager->Start(manager->Launch());
}

}  // namespace quillo
