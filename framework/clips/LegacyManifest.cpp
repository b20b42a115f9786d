#include "clips/LegacyManifest.h"

#include <algorithm>
#include <filesystem>

#include "base/Text.h"
#include "core/BasicEntry.h"
#include "core/PathUtil.h"
#include "core/QLFileUtil.h"
#include "core/QLJson.h"
#include "core/ReflectionUtil.h"
#include "core/VelmoCfg.h"
#include "device/Phone.h"

namespace quillo {

// --- The file ---

void AudioABConfigSubData::Describe(Type<AudioABConfigSubData>& type) {
    type.Field("key", &AudioABConfigSubData::key);
    type.Field("audioBasePath", &AudioABConfigSubData::audioBasePath);
    type.Field("assetBundleUrl", &AudioABConfigSubData::assetBundleUrl);
}
void AudioABConfigData::Describe(Type<AudioABConfigData>& type) {
    type.Field("name", &AudioABConfigData::name);
    type.Field("prefix", &AudioABConfigData::prefix);
    type.Field("baseUrl", &AudioABConfigData::baseUrl);
    type.Field("isLocalizedData", &AudioABConfigData::isLocalizedData);
    type.Field("subDataList", &AudioABConfigData::subDataList);
}
void AudioManifest::Describe(Type<AudioManifest>& type) {
    type.Field("prefix", &AudioManifest::prefix);
    type.Field("dataList", &AudioManifest::dataList);
    type.Field("baseUrl", &AudioManifest::baseUrl);
}

const AudioABConfigSubData* AudioABConfigData::GetSubDataByKey(const std::string& key) const {
    auto found = std::ranges::find(subDataList, key, &AudioABConfigSubData::key);
    return found == subDataList.end() ? nullptr : &*found;
}

void AudioManifest::Optimize() {
    for (AudioABConfigData& group : dataList) group.prefix = prefix;
}

std::string AudioAssetBundleUtil::DEFAULT_ROOT() {
    std::string path = VelmoCfgKeys::AudioAssetBundlePath();
    return path.empty() ? "app/audio" : path;
}

std::string AudioAssetBundleUtil::ABPathForAssetBundle() { return phone.AssetsFolder(); }

std::string AudioAssetBundleUtil::GetABPath(std::string baseUrl, const std::string& relativePath) {
    if (baseUrl.empty()) throw ArgumentNullException("baseUrl");
    if (baseUrl.starts_with('~')) baseUrl.replace(0, 1, ABPathForAssetBundle());
    return PathUtil::Build(baseUrl, BasicEntry::IsIOSPlatform() ? "ios" : "android", relativePath);
}

// --- Reading it ---

void DefaultAudioManifestLoader::Describe(Type<DefaultAudioManifestLoader>& type) {
    type.FullName("Quillo.Velmo.DefaultAudioManifestLoader");
    type.Base<IAudioManifestLoader>();
}
void AudioManifestLoaderInternal::Describe(Type<AudioManifestLoaderInternal>& type) {
    type.Base<DefaultAudioManifestLoader>();
}

std::optional<std::string> DefaultAudioManifestLoader::Missing(const std::string& path) {
    engineLog.Error("在路径: " + path + "找不到audio manifest文件");
    return {};
}

std::optional<std::string> DefaultAudioManifestLoader::Load(const std::string& path) {
    return std::filesystem::is_regular_file(path) ? QLFileUtil::ReadAllBytes(path) : Missing(path);
}

std::optional<std::string> AudioManifestLoaderInternal::Load(const std::string& path) {
    engineLog.Info("AudioManifestLoaderInternal is running");
    std::string file = Replace(path, "\\", "/");
    if (file.find("!/assets/") == std::string::npos && file.find("!assets/") == std::string::npos)
        return DefaultAudioManifestLoader::Load(file);
    auto bytes = QLFileUtil::ReadFromStreamingAssets(file);
    return bytes && !bytes->empty() ? bytes : Missing(path);
}

// --- The groups ---

AudioManifestManagerOld::AudioManifestManagerOld() {
    LoadManifest(PathUtil::Build(phone.AssetsFolder(), AudioAssetBundleUtil::DEFAULT_ROOT(),
                                 AudioAssetBundleUtil::AUDIO_MANIFEST_FILE_NAME));
}

void AudioManifestManagerOld::LoadManifest(const std::string& path) {
    if (!_loader) _loader = ReflectionUtil::CreateChosen<IAudioManifestLoader, DefaultAudioManifestLoader>();
    if (auto manifest = LoadFromLocalPath(path, *_loader)) manifestList.push_back(*std::move(manifest));
}

std::optional<AudioManifest> AudioManifestManagerOld::LoadFromLocalPath(const std::string& path,
                                                                        IAudioManifestLoader& loader) {
    std::string bytes = loader.Load(path).value_or("");
    if (bytes.empty()) return engineLog.Info("无法读取到有效的audio manifest v1内容。"), std::nullopt;
    AudioManifest manifest;
    try {
        manifest = QLJson::Deserialize(DecodeText(bytes)).To<AudioManifest>();
    } catch (const std::exception& exception) {
        engineLog.Exception(exception);
    }
    if (manifest.dataList.empty()) return engineLog.Error("读取到的manifest不是有效的json字符串"), std::nullopt;
    size_t slash = path.rfind('/');
    manifest.baseUrl = slash == 0 ? path : path.substr(0, slash);
    manifest.Optimize();
    return manifest;
}

const AudioABConfigData* AudioManifestManagerOld::GetConfigData(const std::string& name, const std::string& prefix,
                                                                std::string& baseUrl, bool ignoreCase) const {
    auto same = [&](const std::string& a, const std::string& b) { return ignoreCase ? Lower(a) == Lower(b) : a == b; };
    for (const AudioManifest& manifest : manifestList)
        for (const AudioABConfigData& group : manifest.dataList)
            if (same(group.name, name) && (prefix.empty() || same(group.prefix, prefix)))
                return baseUrl = manifest.baseUrl, &group;
    engineLog.Error("找不到合适的AudioABConfigData by name: " + name);
    return nullptr;
}

const AudioABConfigData* AudioManifestManagerOld::GetConfigDataBySubData(const AudioABConfigSubData& subData) const {
    for (const AudioManifest& manifest : manifestList)
        for (const AudioABConfigData& group : manifest.dataList)
            for (const AudioABConfigSubData& known : group.subDataList)
                if (&known == &subData) return &group;
    return nullptr;
}

}  // namespace quillo
