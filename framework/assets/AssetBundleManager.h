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

// Finds, opens and closes asset bundles: files that hold assets or scenes. Launch() reads the manifests, which list all
// bundles and packages, on a worker thread. Before the launch has succeeded, nothing is found or loaded.
//
// Loading an asset or scene opens its bundle and the bundles on which it depends. Afterwards the manager closes these bundles,
// except those that the manifest marks as permanent. If `unloadAssetBundle` is false, the bundles stay open in a cache instead.
// `unloadAllLoadedObjects` has no effect: assets live as long as they are used.
class AssetBundleManager : public MonoSingleton<AssetBundleManager> {
public:
    using Names = std::vector<std::string>;
    using Bundle = std::shared_ptr<BundleArchive>;

    inline static bool EnableGoogleBundle = false;    // true: loads localised sounds from language packs

    bool IsReady() const { return isReady; }
    emErrorCode ErrorCode() const { return errorCode; }
    bool IsFailed() const { return errorCode != emErrorCode::None; }
    bool WaitForLaunch() const { return isReady || IsFailed(); }    // true once the launch has succeeded or failed
    int Version() const { return version; }
    ResourcesManifest& Manifest() { return manifest; }
    const ResourcesPackages& Packages() const { return packages; }

    Routine Launch() { return BasicEntry::IsAndroidPlatform() ? LaunchAnd() : LaunchNotAnd(); }
    Routine LaunchAnd() { return Launch(true); }        // on Android
    Routine LaunchNotAnd() { return Launch(false); }    // on other systems
    void LaunchSync();                                  // like LaunchNotAnd, but blocks until done
    bool Relaunch();    // closes all bundles and reads the manifests again; returns false during a launch
    // Replaces the manifests. A null argument keeps the old one.
    void RefreshConfig(const ResourcesManifest* newManifest, const ResourcesPackages* newPackages);

    bool IsExist(const std::string& bundleName) const;      // true if the bundle is shipped or downloaded
    bool IsAssetExist(const std::string& asset) const;
    bool IsSceneExist(const std::string& sceneName) const { return !FindAssetBundleNameByScene(sceneName).empty(); }
    bool IsExistPackage(const std::string& packageName) const;    // true if all files of the package are present
    bool IsExistPackage(const Names& packageNames) const;
    Names FindAllAssetBundleNameByAsset(const std::string& asset) const;
    std::string FindAssetBundleNameByScene(const std::string& sceneName) const;
    Names FindAllAssetBundleFilesNameByPackage(const std::string& packageName) const;
    Names FindAllAssetNames(const std::string& bundleName);

    // Loads an asset by its project path, in any letter case; null if not found. If several bundles contain the asset, uses the
    // first one that opens.
    std::shared_ptr<Asset> LoadAsset(const TypeInfo& type, const std::string& asset, bool unloadAssetBundle = true,
                                     bool unloadAllLoadedObjects = false);
    template <class T>
    std::shared_ptr<T> LoadAsset(const std::string& asset, bool unloadAssetBundle = true, bool unloadAllLoadedObjects = false) {
        return std::static_pointer_cast<T>(LoadAsset(InfoOf<T>(), asset, unloadAssetBundle, unloadAllLoadedObjects));
    }
    using AssetRequest = std::shared_ptr<OnWorker<std::shared_ptr<Asset>>>;
    AssetRequest LoadAssetAsync(const TypeInfo& type, const std::string& asset);

    // Load a scene from its bundle. If that fails, LoadScene returns false and LoadSceneAsync returns null. If no bundle
    // contains the scene, LoadSceneAsync also returns null, but LoadScene does nothing and returns true.
    bool LoadScene(const std::string& sceneName, bool additive = false, bool unloadAssetBundle = true,
                   bool unloadAllLoadedObjects = false);
    std::shared_ptr<Loading> LoadSceneAsync(const std::string& sceneName, bool additive = false);

    using BundleRequest = std::shared_ptr<OnWorker<Bundle>>;
    Bundle GetAssetBundleByName(const std::string& name) { return LoadAssetBundleAndDependencies(name); }
    // Open the bundle `name` on a worker thread. Return null if the bundle is unknown or already open. The manager keeps the
    // bundle only if you pass it to AddAssetBundle. GetAssetBundleAsyncByName also opens the bundles on which `name` depends;
    // the manager always keeps these other bundles.
    BundleRequest LoadAssetBundleAsync(const std::string& name);
    BundleRequest GetAssetBundleAsyncByName(const std::string& name);
    void AddAssetBundle(const std::string& name, Bundle bundle);

    void UnloadAssetBundle(const std::string& bundleName, bool unloadAllLoadedObjects = false);
    void UnloadAssetBundleCache(bool unloadAllLoadedObjects = false);      // closes the bundles in the cache
    void UnloadAllAssetBundle(bool unloadAllLoadedObjects = false);
    void ShutDown() { UnloadAllAssetBundle(true); }
    // Waits until `operation` has ended, then closes the bundles in the cache.
    Routine _WaitUnloadAssetBundleCacheFor(std::shared_ptr<Loading> operation);

    static void Describe(Type<AssetBundleManager>& type);

protected:
    void OnAwake() override;
    void OnDestroying() override { ShutDown(); }

private:
    // Bundles by name. Null: opening the bundle failed, and is not tried again until the entry is removed.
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
