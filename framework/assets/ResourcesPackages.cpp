#include "assets/ResourcesPackages.h"

#include <algorithm>

#include "assets/AssetBundleJson.h"
#include "assets/FileHelper.h"
#include "base/Log.h"

namespace quillo {

void ResourcesPackagesData::AssetData::Describe(Type<AssetData>& type) {
    type.Field("Name", &AssetData::Name);
    type.Field("IsAssetBundle", &AssetData::IsAssetBundle);
    type.Field("IsScene", &AssetData::IsScene);
    type.Field("AssetType", &AssetData::AssetType);
    type.Field("Size", &AssetData::Size);
}
void ResourcesPackagesData::Package::Describe(Type<Package>& type) {
    type.Field("Name", &Package::Name);
    type.Field("AssetsAndBundles", &Package::AssetsAndBundles);
    type.Field("IsExternalPackage", &Package::IsExternalPackage);
}
void ResourcesPackagesData::Describe(Type<ResourcesPackagesData>& type) {
    type.Field("Packages", &ResourcesPackagesData::Packages);
}

void AssetPackagesDataAsset::PackageData::Describe(Type<PackageData>& type) {
    type.Field("AssetDataContents", &PackageData::AssetDataContents);
    type.Field("IsExternalPackage", &PackageData::IsExternalPackage);
    type.Field("PackageName", &PackageData::PackageName);
}
void AssetPackagesDataAsset::Describe(Type<AssetPackagesDataAsset>& type) {
    type.Base<Table>();
    type.Field("Contents", &AssetPackagesDataAsset::Contents);
    type.Field("MD5", &AssetPackagesDataAsset::MD5);
}

bool ResourcesPackages::Load(const std::string& fileFullPath) {
    Md5String = FileHelper::GetMd5(fileFullPath);
    return AssetBundleJsonReader::ReadFromFile(Data, fileFullPath);
}

bool ResourcesPackages::LoadFromBytes(const std::string& bytes) {
    Md5String = FileHelper::ToMd5(bytes);
    return AssetBundleJsonReader::ReadFromBytes(Data, bytes);
}

bool ResourcesPackages::LoadFromDataAsset(const AssetPackagesDataAsset* asset) {
    Data = {};
    if (!asset) return false;
    Md5String = asset->MD5;
    for (const auto& content : asset->Contents) {
        ResourcesPackagesData::Package package{content.PackageName, {}, content.IsExternalPackage};
        for (const auto& entry : content.AssetDataContents) package.AssetsAndBundles[entry.Name] = entry;
        Data.Packages[package.Name] = std::move(package);
    }
    return true;
}

bool ResourcesPackages::Save(const std::string& fileFullPath) const {
    return AssetBundleJsonWriter::WriteToFile(Data, fileFullPath);
}

std::vector<std::string> ResourcesPackages::FindAssetBundles(const std::string& packName,
                                                             const ResourcesManifest& manifest) const {
    std::vector<std::string> bundles;
    auto add = [&](const std::string& name) {
        if (std::ranges::find(bundles, name) == bundles.end()) bundles.push_back(name);
    };
    auto package = Find(packName);
    if (!package) return bundles;
    for (const auto& [key, entry] : package->AssetsAndBundles) {
        if (entry.IsScene) {
            if (std::string bundle = manifest.GetAssetBundleNameByScene(key); !bundle.empty()) bundles.push_back(bundle);
        } else if (entry.IsAssetBundle) {
            add(key);
        } else {
            std::ranges::for_each(manifest.GetAllAssetBundleName(key), add);
        }
    }
    return bundles;
}

std::vector<AssetDownloadItem> ResourcesPackages::FindDownloadFullNames(const std::string& packName,
                                                                        const ResourcesManifest& manifest) const {
    std::vector<AssetDownloadItem> items;
    auto package = Find(packName);
    if (!package) return items;
    for (const std::string& name : FindAssetBundles(packName, manifest)) {
        auto bundle = manifest.Find(name);
        if (!bundle)
            engineLog.Error(name + " ---该assetbundle 不存在,请注意package 是否配置正确");
        else if (!bundle->IsNative)
            items.push_back({bundle->AssetBundleNameWithVersion(), bundle->IsCompress ? bundle->CompressSize : bundle->Size,
                             bundle->IsCompress});
    }
    for (const auto& [key, entry] : package->AssetsAndBundles)
        if (entry.AssetType == emPackAssetType::File) items.push_back({entry.Name, entry.Size, false});
    return items;
}

}  // namespace quillo
