#include "clips/LegacyLoaders.h"

#include <algorithm>
#include <filesystem>

#include "assets/ResourcesManager.h"
#include "base/Text.h"

namespace quillo {

const AudioABConfigSubData* LocalAudioAssetBundleLoader::GetConfigSubDataByProtocol(
    const std::string& protocol, const std::string& lang, std::string& baseUrl, std::string& bundleName,
    std::string& fileName, bool& isLocalizedData) const {
    std::string codeName;
    if (!AMProtocolUtil::TryResolveProtocol(protocol, codeName, bundleName, fileName))
        return engineLog.Error("检测到不合法的key"), nullptr;
    auto manifests = AudioManifestManagerOld::installed;
    auto group =
        manifests ? manifests->GetConfigData(bundleName, codeName.empty() ? _codeName : codeName, baseUrl, true) : nullptr;
    if (!group) return engineLog.Error("找不到名为:" + bundleName + "的音频配置组"), nullptr;
    isLocalizedData = group->isLocalizedData;
    auto first = group->subDataList.empty() ? nullptr : &group->subDataList.front();
    auto subData = isLocalizedData ? group->GetSubDataByKey(lang) : first;
    if (!subData) engineLog.Error("找不到音频配置组:" + bundleName + "下名为:" + lang + "的subData");
    return subData;
}

std::shared_ptr<BundleArchive> LocalAudioAssetBundleLoader::Open(const AudioABConfigSubData& subData,
                                                                 const std::string& baseUrl) {
    for (const CachedAudioAssetBundle& cached : _cachedAssetBundles)
        if (cached.subData->assetBundleUrl == subData.assetBundleUrl) return cached.assetBundle;
    // The manifest may refer to bundles of the current format: "../../AssetBundle/…".
    std::string path =
        std::filesystem::path(AudioAssetBundleUtil::GetABPath(baseUrl, subData.assetBundleUrl)).lexically_normal();
    auto bundle = BundleArchive::Open(path);
    if (bundle) return _cachedAssetBundles.push_back({&subData, bundle}), bundle;
    engineLog.Error("无法加载路径为: " + path + "的AssetBundle");
    engineLog.Error("没有对应的AssetBundle被找到: " + subData.assetBundleUrl);
    return nullptr;
}

std::shared_ptr<AudioClip> LocalAudioAssetBundleLoader::Load(const std::string& key, const std::string& lang) {
    if (!AMProtocolUtil::IsKey(key)) return nullptr;
    std::string baseUrl, bundleName, fileName;
    bool isLocalized = false;
    auto subData = GetConfigSubDataByProtocol(key, lang, baseUrl, bundleName, fileName, isLocalized);
    auto bundle = subData ? Open(*subData, baseUrl) : nullptr;
    if (!bundle) return nullptr;
    auto clip = bundle->Load<AudioClip>(fileName);
    if (!clip)
        engineLog.Error("AssetBundle: " + bundleName + (isLocalized ? "中并没有找到" + lang + "语言的名为: " : "中并没有找到名为: ") +
                        fileName + "的音频资源");
    return clip;
}

void LocalAudioAssetBundleLoader::Unload(const std::vector<std::string>& names) {
    std::erase_if(_cachedAssetBundles, [&](const CachedAudioAssetBundle& cached) {
        auto group = AudioManifestManagerOld::installed->GetConfigDataBySubData(*cached.subData);
        auto isIt = [&](const std::string& name) { return Lower(name) == Lower(group->name); };
        bool named = group && std::ranges::any_of(names, isIt);
        if (named) engineLog.Info("已卸载AssetBundle:" + group->name);
        return named;
    });
}

bool QuibAssetBundleAudioLoaderOld::CheckIsLocalizedAudio(const std::string& key) {
    if (!key.starts_with("am://")) return key.find('$') != std::string::npos;
    std::string baseUrl, bundleName, fileName;
    bool isLocalized = false;
    InnerLoader.GetConfigSubDataByProtocol(key, IAudioLocalizedKey::Current(), baseUrl, bundleName, fileName, isLocalized);
    return isLocalized;
}

// --- CustomAudioLoader ---

CustomAudioLoader::CustomAudioLoader(const std::string& root_dir, bool isLocalize, std::vector<std::string> extensions)
    : m_root_dir(Replace(root_dir, "\\", "/")), m_islocalized(isLocalize), m_extensions(std::move(extensions)) {
    if (!m_root_dir.ends_with('/')) m_root_dir += '/';
}

std::shared_ptr<AudioClip> CustomAudioLoader::Load(const std::string& key, const std::string& lang) {
    if (!AMProtocolUtil::IsKey(key)) return nullptr;
    size_t slash = key.find('/', 6);    // after a first part of at least one letter
    if (slash == std::string::npos || slash + 1 == key.size()) throw ArgumentException("不合法的协议");
    std::string file = key.substr(slash + 1);
    std::string path = Replace(m_root_dir + (m_islocalized ? lang + "/" : "") + file, "//", "/");
    for (const std::string& extension : m_extensions.empty() ? std::vector<std::string>{".ogg"} : m_extensions)
        if (auto clip = ResourcesManager::Load<AudioClip>(path + extension)) return clip;
    engineLog.Error("没有找到" + (m_islocalized ? lang + "语言的名为: " + file + "的音频资源" : "名为: " + file + "的音频资源."));
    return nullptr;
}

}  // namespace quillo
