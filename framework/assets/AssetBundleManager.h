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

// Finds, opens and closes asset bundles. A worker reads their manifests at the start. Until it has finished, or if it fails,
// all queries and loads return nothing.
//
// A load opens the bundles that it needs, dependencies first. Permanent bundles stay open; the others close when the load
// ends, unless `unloadAssetBundle` is false. Loaded assets live as long as they are used, whatever `unloadAllLoadedObjects` says.
class AssetBundleManager : public MonoSingleton<AssetBundleManager> {
public:
    using Names = std::vector<std::string>;
    using Bundle = std::shared_ptr<BundleArchive>;

    inline static bool EnableGoogleBundle = false;    // voices come in language packs

    bool IsReady() const { return isReady; }
    emErrorCode ErrorCode() const { return errorCode; }
    bool IsFailed() const { return errorCode != emErrorCode::None; }
    bool WaitForLaunch() const { return isReady || IsFailed(); }    // the launch has ended
    int Version() const { return version; }
    ResourcesManifest& Manifest() { return manifest; }
    const ResourcesPackages& Packages() const { return packages; }

    Routine Launch() { return BasicEntry::IsAndroidPlatform() ? LaunchAnd() : LaunchNotAnd(); }
    Routine LaunchAnd() { return Launch(true); }        // reads the application package
    Routine LaunchNotAnd() { return Launch(false); }    // reads a plain folder
    void LaunchSync();                                  // the same, but blocks
    bool Relaunch();    // false while a launch is under way
    void RefreshConfig(const ResourcesManifest* newManifest, const ResourcesPackages* newPackages);    // null: unchanged

    bool IsExist(const std::string& bundleName) const;      // shipped, or downloaded
    bool IsAssetExist(const std::string& asset) const;
    bool IsSceneExist(const std::string& sceneName) const { return !FindAssetBundleNameByScene(sceneName).empty(); }
    bool IsExistPackage(const std::string& packageName) const;    // nothing of it needs to be downloaded
    bool IsExistPackage(const Names& packageNames) const;
    Names FindAllAssetBundleNameByAsset(const std::string& asset) const;
    std::string FindAssetBundleNameByScene(const std::string& sceneName) const;
    Names FindAllAssetBundleFilesNameByPackage(const std::string& packageName) const;
    Names FindAllAssetNames(const std::string& bundleName);

    // Returns the asset at a project path, in any letter case, or null. Searches only the first of its bundles that opens.
    std::shared_ptr<Asset> LoadAsset(const TypeInfo& type, const std::string& asset, bool unloadAssetBundle = true,
                                     bool unloadAllLoadedObjects = false);
    template <class T>
    std::shared_ptr<T> LoadAsset(const std::string& asset, bool unloadAssetBundle = true, bool unloadAllLoadedObjects = false) {
        return std::static_pointer_cast<T>(LoadAsset(InfoOf<T>(), asset, unloadAssetBundle, unloadAllLoadedObjects));
    }
    using AssetRequest = std::shared_ptr<OnWorker<std::shared_ptr<Asset>>>;
    AssetRequest LoadAssetAsync(const TypeInfo& type, const std::string& asset);

    // Load a scene from its bundle. Other scenes are part of the program: for them LoadScene does nothing and returns true.
    bool LoadScene(const std::string& sceneName, bool additive = false, bool unloadAssetBundle = true,
                   bool unloadAllLoadedObjects = false);
    std::shared_ptr<Loading> LoadSceneAsync(const std::string& sceneName, bool additive = false);

    using BundleRequest = std::shared_ptr<OnWorker<Bundle>>;
    Bundle GetAssetBundleByName(const std::string& name) { return LoadAssetBundleAndDependencies(name); }
    BundleRequest LoadAssetBundleAsync(const std::string& name);         // for the caller only; null if already open or unknown
    BundleRequest GetAssetBundleAsyncByName(const std::string& name);    // the same, but opens its dependencies in the manager
    void AddAssetBundle(const std::string& name, Bundle bundle);

    void UnloadAssetBundle(const std::string& bundleName, bool unloadAllLoadedObjects = false);
    void UnloadAssetBundleCache(bool unloadAllLoadedObjects = false);
    void UnloadAllAssetBundle(bool unloadAllLoadedObjects = false);
    void ShutDown() { UnloadAllAssetBundle(true); }
    Routine _WaitUnloadAssetBundleCacheFor(std::shared_ptr<Loading> operation);    // closes the cached bundles after it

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
    bool Done() const override { return task.Done(); }    // also after a failure
    void Initialize() override;
    static void Describe(Type<AssetBundleManagerInitializer>& type);

private:
    Routine task;
};

}  // namespace quillo
