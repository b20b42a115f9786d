#include "clips/AudioManifest.h"

#include <fmt/format.h>

#include <algorithm>

#include "assets/AssetBundleManager.h"
#include "base/Text.h"

namespace quillo {

namespace {

template <class List, class Key, class Field> auto FindBy(List& list, const Key& key, Field field) {
    auto found = std::ranges::find(list, key, field);
    return found == list.end() ? nullptr : &*found;
}

std::optional<std::string> LowerName(const std::optional<std::string>& codeName) {
    return codeName ? std::optional(Lower(*codeName)) : codeName;
}

}  // namespace

AudioAssetBundleData* AudioManifestData::GetAssetBundleByName(const std::string& name) {
    return FindBy(AssetBundles, name, &AudioAssetBundleData::Name);
}
AudioManifestData* AudioManifestV2::GetManifestByCodeName(const std::optional<std::string>& codeName) {
    return FindBy(ManifestDataList, codeName, &AudioManifestData::CodeName);
}

void AudioManifestManagerV2::LoadAudioManifest() {
    auto manager = AssetBundleManager::Ins();
    if (!manager || !manager->IsReady()) return;
    Mainfest.emplace();
    for (const auto& [name, bundle] : manager->Manifest().Data.AssetBundles)
        if (name.starts_with("audio_master/") && name != "audio_master/__exclude__") Read(name, bundle.Assets);
}

void AudioManifestManagerV2::Read(const std::string& name, const std::vector<std::string>& assets) {
    std::vector<std::string> parts = Split(name, '/');
    bool localized = name.find('$') != std::string::npos;
    size_t fewest = localized ? 3 : 2;
    if ((parts.size() != fewest && parts.size() != fewest + 1) || std::ranges::find(parts, "") != parts.end()) return;
    CodeName codeName;
    if (parts.size() > fewest) codeName = parts[1];
    std::string bundleName = parts[parts.size() - (localized ? 2 : 1)], language = parts.back();
    if (localized) bundleName = bundleName.substr(1);

    AudioManifestData* data = Mainfest->GetManifestByCodeName(codeName);
    if (!data) data = &Mainfest->ManifestDataList.emplace_back(codeName);
    AudioAssetBundleData* bundle = data->GetAssetBundleByName(bundleName);
    if (bundle && localized && !bundle->IsLocalized)
        return engineLog.Error("找到相同Assetbundle Name却不是多语言AssetBundle: " + bundleName);
    if (bundle && (!localized || bundle->LocalizedFiles.contains(language)))
        return engineLog.Error(name + "已经存在，放弃重复的assetbundle");
    if (!bundle) bundle = &data->AssetBundles.emplace_back(bundleName, localized);
    auto& files = localized ? bundle->LocalizedFiles[language] : bundle->Files;
    for (const std::string& asset : assets) {
        std::string file = asset.substr(asset.rfind('/') + 1);
        files.emplace(file.substr(0, file.rfind('.')), asset);
    }
}

std::string AudioManifestManagerV2::GetFilePath(const CodeName& codeName, const std::string& bundleName,
                                                const std::string& fileName, const std::string& lang) {
    if (!Mainfest) LoadAudioManifest();
    if (!Mainfest) {
        engineLog.Error("读取AudioManifest失败. 可能是:\n1. 过早执行加载行为.\n2. AssetBundleManager有问题导致无法读取到有效数据.");
        return "";
    }
    CodeName code = LowerName(codeName);
    std::string name = Lower(bundleName), fileKey = Lower(fileName), language = Lower(lang);
    AudioManifestData* data = Mainfest->GetManifestByCodeName(code);
    if (!data) return engineLog.Error("没有找到相关的ManifestData, CodeName: " + code.value_or("")), "";
    AudioAssetBundleData* bundle = data->GetAssetBundleByName(name);
    if (!bundle) return engineLog.Error("没有在名为" + code.value_or("") + "的manifest中找到相关bundle: " + name), "";
    const AudioAssetBundleData::AssetPaths* files = &bundle->Files;
    if (bundle->IsLocalized) {
        auto spoken = bundle->LocalizedFiles.find(language);
        if (spoken == bundle->LocalizedFiles.end())
            return engineLog.Info(fmt::format("在bundle\"{}\"没有找到相关语言\"{}\"配置.", name, language)), "";
        files = &spoken->second;
    }
    auto file = files->find(fileKey);
    if (file == files->end()) return engineLog.Info(fmt::format("在bundle\"{}\"没有找到名为：\"{}\"的文件.", name, fileKey)), "";
    return file->second;
}

bool AudioManifestManagerV2::IsLocalized(const CodeName& codeName, const std::string& bundleName) {
    if (!Mainfest) LoadAudioManifest();
    AudioManifestData* data = Mainfest ? Mainfest->GetManifestByCodeName(LowerName(codeName)) : nullptr;
    AudioAssetBundleData* bundle = data ? data->GetAssetBundleByName(Lower(bundleName)) : nullptr;
    return bundle && bundle->IsLocalized;
}

}  // namespace quillo
