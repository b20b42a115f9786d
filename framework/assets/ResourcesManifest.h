#pragma once

#include <map>
#include <string>
#include <vector>

#include "base/Type.h"

namespace quillo {

using namespace engine;

// What "ResourcesManifest.cfg" says: every asset bundle and scene that the application knows.
struct ResourcesManifestData {
    struct AssetBundle {
        std::string AssetBundleName;             // a path, in lower case
        std::vector<std::string> Assets;         // project paths with extensions, in lower case
        std::vector<std::string> Scenes;
        std::vector<std::string> Dependencies;   // direct ones
        bool IsExternalBundle = false;
        std::string HashCode;
        int VersionCode = 0;
        int64_t Size = 0, CompressSize = 0;      // bytes
        bool IsCompress = false;
        bool IsNative = false;                   // ships inside the application package
        bool IsPermanent = false;                // stays open once it is loaded
        std::string Md5, Crc32Value;

        std::string AssetBundleNameWithVersion() const { return AssetBundleName + "_" + std::to_string(VersionCode); }
        static void Describe(Type<AssetBundle>& type);
    };
    struct Scene {
        std::string SceneLevelName, ScenePath;
        bool IsExternalScene = false;
        static void Describe(Type<Scene>& type);
    };

    int Version = 0;
    std::map<std::string, AssetBundle> AssetBundles;
    std::map<std::string, Scene> Scenes;
    static void Describe(Type<ResourcesManifestData>& type);
};

// The manifest with its look-up tables.
class ResourcesManifest {
public:
    ResourcesManifestData Data;

    bool Load(const std::string& fileFullName);          // false when it cannot be read; Data is then as it was
    bool LoadFromBytes(std::string_view bytes);

    const ResourcesManifestData::AssetBundle* Find(const std::string& bundleName) const;
    std::vector<std::string> GetAllAssetBundleName(const std::string& asset) const;    // that hold the asset path
    std::vector<std::string> GetAllDependencies(const std::string& bundleName) const;
    std::string GetAssetBundleNameBySceneLevelName(const std::string& sceneLevelName) const;
    bool IsPermanent(const std::string& bundleName) const;

private:
    void BuildTables();
    std::map<std::string, std::vector<std::string>> AssetTable;
    std::map<std::string, std::string> SceneTable;
};

}  // namespace quillo
