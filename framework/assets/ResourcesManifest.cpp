#include "assets/ResourcesManifest.h"

#include "assets/AssetBundleJson.h"
#include "assets/FileHelper.h"

namespace quillo {

void ResourcesManifestData::AssetBundle::Describe(Type<AssetBundle>& type) {
    type.Field("AssetBundleName", &AssetBundle::AssetBundleName);
    type.Field("Assets", &AssetBundle::Assets);
    type.Field("Scenes", &AssetBundle::Scenes);
    type.Field("Dependencies", &AssetBundle::Dependencies);
    type.Field("IsExternalBundle", &AssetBundle::IsExternalBundle);
    type.Field("HashCode", &AssetBundle::HashCode);
    type.Field("VersionCode", &AssetBundle::VersionCode);
    type.Field("Size", &AssetBundle::Size);
    type.Field("CompressSize", &AssetBundle::CompressSize);
    type.Field("IsCompress", &AssetBundle::IsCompress);
    type.Field("IsNative", &AssetBundle::IsNative);
    type.Field("IsPermanent", &AssetBundle::IsPermanent);
    type.Field("Md5", &AssetBundle::Md5);
    type.Field("Crc32Value", &AssetBundle::Crc32Value);
}

void ResourcesManifestData::Scene::Describe(Type<Scene>& type) {
    type.Field("SceneLevelName", &Scene::SceneLevelName);
    type.Field("ScenePath", &Scene::ScenePath);
    type.Field("IsExternalScene", &Scene::IsExternalScene);
}

void ResourcesManifestData::Describe(Type<ResourcesManifestData>& type) {
    type.Field("Version", &ResourcesManifestData::Version);
    type.Field("AssetBundles", &ResourcesManifestData::AssetBundles);
    type.Field("Scenes", &ResourcesManifestData::Scenes);
}

void AssetBundleDataAsset::Describe(Type<AssetBundleDataAsset>& type) {
    type.Base<Table>();
    type.Field("AssetBundleContents", &AssetBundleDataAsset::AssetBundleContents);
    type.Field("SceneContaents", &AssetBundleDataAsset::SceneContaents);
    type.Field("Version", &AssetBundleDataAsset::Version);
    type.Field("MD5", &AssetBundleDataAsset::MD5);
}

bool ResourcesManifest::Load(const std::string& fileFullName) {
    bool read = AssetBundleJsonReader::ReadFromFile(Data, fileFullName);
    if (read) BuildTables();
    Md5String = FileHelper::GetMd5(fileFullName);
    return read;
}

bool ResourcesManifest::LoadFromBytes(const std::string& bytes) {
    bool read = AssetBundleJsonReader::ReadFromBytes(Data, bytes);
    BuildTables();
    Md5String = FileHelper::ToMd5(bytes);
    return read;
}

bool ResourcesManifest::LoadFromDataAsset(const AssetBundleDataAsset* asset) {
    Data = {};
    if (!asset) return false;
    Data.Version = asset->Version;
    Md5String = asset->MD5;
    for (const auto& bundle : asset->AssetBundleContents) Data.AssetBundles[bundle.AssetBundleName] = bundle;
    for (const auto& scene : asset->SceneContaents) Data.Scenes[scene.SceneLevelName] = scene;
    BuildTables();
    return !Data.AssetBundles.empty();
}

bool ResourcesManifest::Save(const std::string& fileFullName) const {
    return AssetBundleJsonWriter::WriteToFile(Data, fileFullName);
}

void ResourcesManifest::BuildTables() {
    AssetTable.clear();
    SceneTable.clear();
    for (const auto& [name, bundle] : Data.AssetBundles) {
        for (const std::string& asset : bundle.Assets) AssetTable[asset].push_back(bundle.AssetBundleName);
        for (const std::string& scene : bundle.Scenes) SceneTable.emplace(scene, bundle.AssetBundleName);
    }
}

std::vector<std::string> ResourcesManifest::GetAllAssetBundleName(const std::string& asset) const {
    auto found = AssetTable.find(asset);
    return found == AssetTable.end() ? std::vector<std::string>() : found->second;
}

std::vector<std::string> ResourcesManifest::GetAllDependencies(const std::string& bundleName) const {
    auto bundle = Find(bundleName);
    return bundle ? bundle->Dependencies : std::vector<std::string>();
}

std::string ResourcesManifest::GetAssetBundleNameByScene(const std::string& scenePath) const {
    auto bundle = SceneTable.find(scenePath);
    return bundle == SceneTable.end() ? "" : bundle->second;
}

std::string ResourcesManifest::GetAssetBundleNameBySceneLevelName(const std::string& sceneLevelName) const {
    auto scene = FindScene(sceneLevelName);
    return scene ? GetAssetBundleNameByScene(scene->ScenePath) : "";
}

bool ResourcesManifest::IsPermanent(const std::string& bundleName) const {
    auto bundle = Find(bundleName);
    return bundle && bundle->IsPermanent;
}

int64_t ResourcesManifest::GetAssetBundleSize(const std::string& bundleName) const {
    auto bundle = Find(bundleName);
    return bundle ? bundle->Size : 0;
}

int64_t ResourcesManifest::GetAssetBundleCompressSize(const std::string& bundleName) const {
    auto bundle = Find(bundleName);
    return bundle ? bundle->CompressSize : 0;
}

}  // namespace quillo
