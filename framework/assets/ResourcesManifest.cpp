#include "assets/ResourcesManifest.h"

#include "base/Files.h"
#include "base/Log.h"
#include "data/Json.h"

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

bool ResourcesManifest::Load(const std::string& fileFullName) {
    try {
        return LoadFromBytes(ReadFile(fileFullName));
    } catch (const std::exception&) {
        return false;
    }
}

bool ResourcesManifest::LoadFromBytes(std::string_view bytes) {
    try {
        engine::Data text = ParseJson(bytes);
        if (!text.IsMap()) return false;
        ResourcesManifestData read;
        ReadFields(InfoOf<ResourcesManifestData>(), text, &read);
        Data = std::move(read);
        BuildTables();
        return true;
    } catch (const std::exception& exception) {
        engineLog.Error(exception.what());
        return false;
    }
}

void ResourcesManifest::BuildTables() {
    AssetTable.clear();
    SceneTable.clear();
    for (const auto& [name, bundle] : Data.AssetBundles) {
        for (const std::string& asset : bundle.Assets) AssetTable[asset].push_back(bundle.AssetBundleName);
        for (const std::string& scene : bundle.Scenes) SceneTable.emplace(scene, bundle.AssetBundleName);
    }
}

const ResourcesManifestData::AssetBundle* ResourcesManifest::Find(const std::string& bundleName) const {
    auto found = Data.AssetBundles.find(bundleName);
    return found == Data.AssetBundles.end() ? nullptr : &found->second;
}

std::vector<std::string> ResourcesManifest::GetAllAssetBundleName(const std::string& asset) const {
    auto found = AssetTable.find(asset);
    return found == AssetTable.end() ? std::vector<std::string>() : found->second;
}

std::vector<std::string> ResourcesManifest::GetAllDependencies(const std::string& bundleName) const {
    auto bundle = Find(bundleName);
    return bundle ? bundle->Dependencies : std::vector<std::string>();
}

std::string ResourcesManifest::GetAssetBundleNameBySceneLevelName(const std::string& sceneLevelName) const {
    auto scene = Data.Scenes.find(sceneLevelName);
    if (scene == Data.Scenes.end()) return "";
    auto bundle = SceneTable.find(scene->second.ScenePath);
    return bundle == SceneTable.end() ? "" : bundle->second;
}

bool ResourcesManifest::IsPermanent(const std::string& bundleName) const {
    auto bundle = Find(bundleName);
    return bundle && bundle->IsPermanent;
}

}  // namespace quillo
