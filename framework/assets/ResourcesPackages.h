#pragma once

#include "assets/ResourcesManifest.h"

namespace quillo {

enum class emPackAssetType { AssetBundle, File, NormalAsset };    // File: a plain file to download

// Content of "ResourcesPackage.cfg": named packages of bundles, assets, scenes and plain files.
struct ResourcesPackagesData {
    struct AssetData {
        std::string Name;
        bool IsAssetBundle = false, IsScene = false;    // both false: an asset or a plain file
        emPackAssetType AssetType = emPackAssetType::NormalAsset;
        int64_t Size = 0;                               // bytes; only for plain files
        static void Describe(Type<AssetData>& type);
    };
    struct Package {
        std::string Name;
        OrderedMap<AssetData> AssetsAndBundles;         // by bundle name, scene path or asset path
        bool IsExternalPackage = false;
        static void Describe(Type<Package>& type);
    };

    OrderedMap<Package> Packages;    // by name
    static void Describe(Type<ResourcesPackagesData>& type);
};

// The same content as ResourcesPackagesData, as an asset.
class AssetPackagesDataAsset : public Table {
public:
    struct PackageData {
        std::vector<ResourcesPackagesData::AssetData> AssetDataContents;
        bool IsExternalPackage = false;
        std::string PackageName;
        static void Describe(Type<PackageData>& type);
    };
    std::vector<PackageData> Contents;
    std::string MD5;
    static void Describe(Type<AssetPackagesDataAsset>& type);
};

// One file to download.
struct AssetDownloadItem {
    std::string Name;           // file name after unpacking
    int64_t Size = 0;           // bytes to download
    bool IsCompress = false;
};

// The list of all packages. FindDownloadFullNames returns the files of a package that do not ship with the application.
class ResourcesPackages {
public:
    ResourcesPackagesData Data;
    std::string Md5String;    // MD5 of the text from which Data was read

    bool Load(const std::string& fileFullPath);    // false if the file cannot be read; Data then stays unchanged
    bool LoadFromBytes(const std::string& bytes);
    bool LoadFromDataAsset(const AssetPackagesDataAsset* asset);
    bool Save(const std::string& fileFullPath) const;

    const ResourcesPackagesData::Package* Find(const std::string& name) const { return Data.Packages.Find(name); }
    std::vector<std::string> FindAssetBundles(const std::string& packName, const ResourcesManifest& manifest) const;
    std::vector<AssetDownloadItem> FindDownloadFullNames(const std::string& packName, const ResourcesManifest& manifest) const;
};

}  // namespace quillo
