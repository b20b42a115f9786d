#pragma once

#include <map>
#include <memory>

#include "assets/Common.h"
#include "assets/ResourcesPackages.h"
#include "core/AppInitializer.h"
#include "core/BasicEntry.h"
#include "core/Singletons.h"
#include "data/BundleArchive.h"

namespace quillo {

// Finds, opens and closes asset bundles: files that hold assets or scenes. Launch reads the lists of all bundles on a
// worker thread. Until the launch has succeeded, all queries and loads return nothing.
//
// A load opens the bundles that it needs, dependencies first. Permanent bundles stay open. The others close when the load ends,
// or, if `unloadAssetBundle` is false, stay open in a cache. Loaded assets live as long as they are used:
// `unloadAllLoadedObjects` has no effect.
class AssetBundleManager : public MonoSingleton<AssetBundleManager> {
public:
    using Names = std::vector<std::string>;
    using Bundle = std::shared_ptr<BundleArchive>;

    inline static bool EnableGoogleBundle = false;    // true: loads localised voices from language packs

    bool IsReady() const { return isReady; }
    emErrorCode ErrorCode() const { return errorCode; }
    bool IsFailed() const { return errorCode != emErrorCode::None; }
    bool WaitForLaunch() const { return isReady || IsFailed(); }    // true once the launch has succeeded or failed
    int Version() const { return version; }
    ResourcesManifest& Manifest() { return manifest; }
    const ResourcesPackages& Packages() const { return packages; }

    Routine Launch() { return BasicEntry::IsAndroidPlatform() ? LaunchAnd() : LaunchNotAnd(); }
    Routine LaunchAnd() { return Launch(true); }        // reads the application package
    Routine LaunchNotAnd() { return Launch(false); }    // reads a plain folder
    void LaunchSync();                                  // reads a plain folder; blocks until done
    bool Relaunch();    // closes all bundles and reads the manifests again; false while a launch runs
    void RefreshConfig(const ResourcesManifest* newManifest, const ResourcesPackages* newPackages);    // null: unchanged

    bool IsExist(const std::string& bundleName) const;      // true if the bundle is shipped or downloaded
    bool IsAssetExist(const std::string& asset) const;
    bool IsSceneExist(const std::string& sceneName) const { return !FindAssetBundleNameByScene(sceneName).empty(); }
    bool IsExistPackage(const std::string& packageName) const;    // true if none of the package's files is missing
    bool IsExistPackage(const Names& packageNames) const;
    Names FindAllAssetBundleNameByAsset(const std::string& asset) const;
    std::string FindAssetBundleNameByScene(const std::string& sceneName) const;
    Names FindAllAssetBundleFilesNameByPackage(const std::string& packageName) const;
    Names FindAllAssetNames(const std::string& bundleName);

    // Returns the asset at a project path, in any letter case, or null. If several bundles list the asset, searches only the
    // first bundle that opens.
    std::shared_ptr<Asset> LoadAsset(const TypeInfo& type, const std::string& asset, bool unloadAssetBundle = true,
                                     bool unloadAllLoadedObjects = false);
    template <class T>
    std::shared_ptr<T> LoadAsset(const std::string& asset, bool unloadAssetBundle = true, bool unloadAllLoadedObjects = false) {
        return std::static_pointer_cast<T>(LoadAsset(InfoOf<T>(), asset, unloadAssetBundle, unloadAllLoadedObjects));
    }
    using AssetRequest = std::shared_ptr<OnWorker<std::shared_ptr<Asset>>>;
    AssetRequest LoadAssetAsync(const TypeInfo& type, const std::string& asset);

    // Load a scene from its bundle. If no bundle contains the scene, LoadScene does nothing and returns true.
    bool LoadScene(const std::string& sceneName, bool additive = false, bool unloadAssetBundle = true,
                   bool unloadAllLoadedObjects = false);
    std::shared_ptr<Loading> LoadSceneAsync(const std::string& sceneName, bool additive = false);

    using BundleRequest = std::shared_ptr<OnWorker<Bundle>>;
    Bundle GetAssetBundleByName(const std::string& name) { return LoadAssetBundleAndDependencies(name); }
    // Open a bundle for the caller; the manager does not store the bundle. Null if the bundle is already open or unknown.
    // GetAssetBundleAsyncByName also opens the bundle's dependencies, which the manager does store.
    BundleRequest LoadAssetBundleAsync(const std::string& name);
    BundleRequest GetAssetBundleAsyncByName(const std::string& name);
    void AddAssetBundle(const std::string& name, Bundle bundle);

    void UnloadAssetBundle(const std::string& bundleName, bool unloadAllLoadedObjects = false);
    void UnloadAssetBundleCache(bool unloadAllLoadedObjects = false);      // closes the bundles in the cache
    void UnloadAllAssetBundle(bool unloadAllLoadedObjects = false);
    void ShutDown() { UnloadAllAssetBundle(true); }
    Routine _WaitUnloadAssetBundleCacheFor(std::shared_ptr<Loading> operation);    // closes the cache after `operation`

    static void Describe(Type<AssetBundleManager>& type);

protected:
    void OnAwake() override;
    void OnDestroying() override { ShutDown(); }

private:
    // By name. A bundle that could not be opened is null, and not tried again until it is removed.
    using Group = std::map<std::string, Bundle>;
    struct Shipped;
    static Shipped ReadShipped(bool fromPackage);
    Routine Launch(bool fromPackage);
    void LaunchPre();
    std::string ErrorStr(emErrorCode code, const std::string& message = "");    // stores the code; returns its log text
    void Error(emErrorCode code, const std::string& message = "") { engineLog.Warning(ErrorStr(code, message)); }
    void TakeOver(Shipped shipped);
    Routine CopyNativeBundles();

    const Bundle* Held(const std::string& name) const;
    Bundle LoadAssetBundle(const std::string& name);
    Bundle LoadAssetBundleAndDependencies(const std::string& name);
    void DisposeAssetBundleTemporary(bool unloadAssetBundle);
    void SaveAssetBundleToCache();
    void UnloadAssetBundleTemporary() { assetbundle_temporary_.clear(); }
    void UnloadAssetBundlePermanent() { assetbundle_permanent_.clear(); }

    ResourcesManifest manifest;
    ResourcesPackages packages;
    bool isReady = false;
    emErrorCode errorCode = emErrorCode::None;
    int version = 0;
    Group assetbundle_permanent_, assetbundle_cache_, assetbundle_temporary_;
};

class AssetBundleManagerInitializer : public IAppAsyncInitializer {
public:
    bool Done() const override { return task.Done(); }    // true also after a failure
    void Initialize() override;
    static void Describe(Type<AssetBundleManagerInitializer>& type);

private:
    Routine task;
};

}  // namespace quillo
