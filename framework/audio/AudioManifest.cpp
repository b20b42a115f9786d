/*
 * Finds the asset path of an audio clip by code name, bundle, language and file name. Both
 * look-ups first call LoadAudioManifest, which builds nested maps from the bundle names once the
 * bundle manager is ready and keeps them from then on. Read adds one bundle to the maps, and
 * GetFilePath walks down them level by level.
 */
#include "audio/AudioManifest.h"

#include <fmt/format.h>

#include <algorithm>

#include "assets/AssetBundleManager.h"
#include "base/Text.h"

namespace quillo {

bool AudioManifestManagerV2::LoadAudioManifest() {
    if (Manifest) return true;
    auto manager = AssetBundleManager::Ins();
    if (!manager || !manager->IsReady()) return false;
    // Set only once the manager is ready, so an early look-up fails but a later one tries again.
    Manifest.emplace();
    for (const auto& [name, bundle] : manager->Manifest().Data.AssetBundles)
        if (name.starts_with("audio_master/") && name != "audio_master/__exclude__") Read(name, bundle.Assets);
    return true;
}

void AudioManifestManagerV2::Read(const std::string& name, const std::vector<std::string>& assets) {
    std::vector<std::string> parts = Split(name, '/');
    bool localized = name.find('$') != std::string::npos;
    // For audio_master/police/$voice/en, `fewest` is 3 and there are 4 parts, which gives code
    // name police, bundle voice and language en. audio_master/voice has just the fewest, 2, and so
    // an empty code name.
    size_t fewest = localized ? 3 : 2;
    if (parts.size() != fewest && parts.size() != fewest + 1) return;
    std::string codeName = parts.size() > fewest ? parts[1] : "";
    std::string bundleName = parts[parts.size() - (localized ? 2 : 1)];
    if (localized) bundleName = bundleName.substr(1);

    Bundles& bundles = (*Manifest)[codeName];
    auto known = bundles.find(bundleName);
    // A further language may join a localised bundle; a repeated plain bundle, or a language
    // already present, is refused and the first one stays.
    if (known != bundles.end() && (!localized || (known->second.IsLocalized && known->second.LocalizedFiles.count(parts.back()))))
        return engineLog.Error(name + "已经存在，放弃重复的assetbundle");
    if (known != bundles.end() && !known->second.IsLocalized)
        return engineLog.Error("找到相同Assetbundle Name却不是多语言AssetBundle: " + bundleName);
    Bundle& bundle = bundles[bundleName];
    bundle.IsLocalized = localized;
    auto& files = localized ? bundle.LocalizedFiles[parts.back()] : bundle.Files;
    for (const std::string& asset : assets) {
        std::string file = asset.substr(asset.rfind('/') + 1);
        // sounds/ring.ogg is stored under ring. Of two assets with the same name, emplace keeps
        // the first.
        files.emplace(file.substr(0, file.rfind('.')), asset);
    }
}

std::string AudioManifestManagerV2::GetFilePath(std::string codeName, std::string bundleName, std::string fileName, std::string lang) {
    if (!LoadAudioManifest()) {
        engineLog.Error("读取AudioManifest失败. 可能是:\n1. 过早执行加载行为.\n2. AssetBundleManager有问题导致无法读取到有效数据.");
        return "";
    }
    // Read stores names unchanged, so they must be lower case in the bundles to match here.
    codeName = Lower(codeName), bundleName = Lower(bundleName), fileName = Lower(fileName), lang = Lower(lang);
    auto code = Manifest->find(codeName);
    if (code == Manifest->end()) return engineLog.Error("没有找到相关的ManifestData, CodeName: " + codeName), "";
    auto bundle = code->second.find(bundleName);
    if (bundle == code->second.end()) return engineLog.Error("没有在名为" + codeName + "的manifest中找到相关bundle: " + bundleName), "";
    const std::map<std::string, std::string>* files = &bundle->second.Files;
    if (bundle->second.IsLocalized) {
        auto language = bundle->second.LocalizedFiles.find(lang);
        if (language == bundle->second.LocalizedFiles.end())
            return engineLog.Info(fmt::format("在bundle\"{}\"没有找到相关语言\"{}\"配置.", bundleName, lang)), "";
        files = &language->second;
    }
    auto file = files->find(fileName);
    if (file == files->end()) return engineLog.Info(fmt::format("在bundle\"{}\"没有找到名为：\"{}\"的文件.", bundleName, fileName)), "";
    return file->second;
}

// False also covers a manager that is not ready and an unknown bundle, and nothing is logged here.
bool AudioManifestManagerV2::IsLocalized(std::string codeName, std::string bundleName) {
    if (!LoadAudioManifest()) return false;
    auto code = Manifest->find(Lower(codeName));
    if (code == Manifest->end()) return false;
    auto bundle = code->second.find(Lower(bundleName));
    return bundle != code->second.end() && bundle->second.IsLocalized;
}

}  // namespace quillo
