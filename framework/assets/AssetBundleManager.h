#pragma once

#include <atomic>
#include <map>
#include <memory>

#include "assets/ResourcesManifest.h"
#include "core/AppInitializer.h"
#include "core/Singletons.h"
#include "data/BundleArchive.h"

namespace quillo {

enum class emErrorCode { None = 0, LoadResourcesManiFestFailed = 102 };

// The folders of the asset bundles.
struct Common {
    static constexpr const char* RESOURCES_MANIFEST_FILE_NAME = "ResourcesManifest.cfg";
    static std::string INITIAL_PATH();    // shipped inside the application package
    static std::string PATH();            // writable
};

// Knows which asset bundles there are and which are open. The start-up reads the manifest on a worker; until then, and
// after a failure, every load gives nothing.
class AssetBundleManager : public MonoSingleton<AssetBundleManager> {
public:
    inline static bool EnableGoogleBundle = false;    // voices come in language packs

    bool IsReady() const { return isReady; }
    emErrorCode ErrorCode() const { return errorCode; }
    bool IsFailed() const { return errorCode != emErrorCode::None; }
    int Version() const { return version; }
    const ResourcesManifest& Manifest() const { return manifest; }

    // The asset at a project path, in any case of letters; null when no bundle gives it. Bundles opened for it close again
    // unless they are permanent.
    std::shared_ptr<Asset> LoadAsset(const TypeInfo& type, const std::string& asset, bool unloadAssetBundle = true);
    std::shared_ptr<BundleArchive> GetAssetBundleByName(const std::string& name);    // with its dependencies
    bool IsExist(const std::string& bundleName) const;
    void UnloadAllAssetBundle();

    Routine Launch();
    static void Describe(Type<AssetBundleManager>& type);

protected:
    void OnAwake() override;
    void OnDestroying() override { UnloadAllAssetBundle(); }

private:
    // An entry may hold no bundle: one that could not be opened is not tried again while it lives.
    using Group = std::map<std::string, std::shared_ptr<BundleArchive>>;
    std::shared_ptr<BundleArchive> LoadAssetBundle(const std::string& name);

    ResourcesManifest manifest;
    bool isReady = false;
    emErrorCode errorCode = emErrorCode::None;
    int version = 0;
    Group assetbundle_permanent_, assetbundle_cache_, assetbundle_temporary_;
};

class AssetBundleManagerInitializer : public IAppAsyncInitializer {
public:
    bool Done() const override;
    void Initialize() override;
    static void Describe(Type<AssetBundleManagerInitializer>& type);
};

// Loads assets by project path, from bundles.
struct ResourcesManager {
    template <class T> static std::shared_ptr<T> Load(const std::string& asset) {
        auto manager = AssetBundleManager::Ins();
        return manager ? std::static_pointer_cast<T>(manager->LoadAsset(InfoOf<T>(), asset)) : nullptr;
    }
};

}  // namespace quillo
