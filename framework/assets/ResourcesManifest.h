#pragma once

#include <map>
#include <string>
#include <vector>

#include "base/OrderedMap.h"
#include "world/Scene.h"

namespace quillo {

using namespace engine;

// Content of "ResourcesManifest.cfg": all asset bundles that the application knows, and the scenes in them.
struct ResourcesManifestData {
    struct AssetBundle {
        std::string AssetBundleName;             // a path, in lower case
        std::vector<std::string> Assets;         // project paths with extensions, in lower case
        std::vector<std::string> Scenes;         // scene paths
        std::vector<std::string> Dependencies;   // names of the bundles that must be open to use this bundle
        bool IsExternalBundle = false;
        std::string HashCode;
        int VersionCode = 0;
        int64_t Size = 0, CompressSize = 0;      // bytes; CompressSize is the size of the compressed download
        bool IsCompress = false;                 // the download is compressed
        bool IsNative = false;                   // ships inside the application package
        bool IsPermanent = false;                // stays open once it is loaded
        std::string Md5, Crc32Value;

        // Returns the name of the bundle's file.
        std::string AssetBundleNameWithVersion() const { return AssetBundleName + "_" + std::to_string(VersionCode); }
        static void Describe(Type<AssetBundle>& type);
    };
    struct Scene {
        std::string SceneLevelName, ScenePath;
        bool IsExternalScene = false;
        static void Describe(Type<Scene>& type);
    };

    int Version = 0;
    OrderedMap<AssetBundle> AssetBundles;    // by AssetBundleName
    OrderedMap<Scene> Scenes;                // by SceneLevelName
    static void Describe(Type<ResourcesManifestData>& type);
};

// The same content as ResourcesManifestData, as an asset.
class AssetBundleDataAsset : public Table {
public:
    std::vector<ResourcesManifestData::AssetBundle> AssetBundleContents;
    std::vector<ResourcesManifestData::Scene> SceneContaents;
    int Version = 0;
    std::string MD5;
    static void Describe(Type<AssetBundleDataAsset>& type);
};

// The list of all asset bundles and their scenes, with lookup tables. For unknown names the functions return null, "", 0 or an
// empty list.
class ResourcesManifest {
public:
    ResourcesManifestData Data;
    std::string Md5String;    // MD5 of the text from which Data was read

    bool Load(const std::string& fileFullName);    // false if the file cannot be read; Data then stays unchanged
    bool LoadFromBytes(const std::string& bytes);
    bool LoadFromDataAsset(const AssetBundleDataAsset* asset);    // false if the asset lists no bundle
    bool Save(const std::string& fileFullName) const;

    const ResourcesManifestData::AssetBundle* Find(const std::string& bundleName) const {
        return Data.AssetBundles.Find(bundleName);
    }
    const ResourcesManifestData::Scene* FindScene(const std::string& sceneLevelName) const {
        return Data.Scenes.Find(sceneLevelName);
    }
    std::vector<std::string> GetAllAssetBundleName(const std::string& asset) const;    // bundles that contain the asset
    std::vector<std::string> GetAllDependencies(const std::string& bundleName) const;
    std::string GetAssetBundleNameByScene(const std::string& scenePath) const;
    std::string GetAssetBundleNameBySceneLevelName(const std::string& sceneLevelName) const;
    bool IsPermanent(const std::string& bundleName) const;
    int64_t GetAssetBundleSize(const std::string& bundleName) const;
    int64_t GetAssetBundleCompressSize(const std::string& bundleName) const;

private:
    void BuildTables();
    std::map<std::string, std::vector<std::string>> AssetTable;
    std::map<std::string, std::string> SceneTable;    // by scene path: the first bundle that contains the scene
};

}  // namespace quillo
