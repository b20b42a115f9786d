#include "clips/AudioLoaders.h"

#include "assets/ResourcesManager.h"
#include "base/Text.h"
#include "clips/AudioManifest.h"
#include "core/BasicEntry.h"

namespace quillo {

void IAudioLoader::Load(const std::string&, Loaded) { throw NotSupportedException("This is not a async loader!"); }
void IAudioLoader::Load(const std::string& key, const std::string&, Loaded onComplete) { Load(key, std::move(onComplete)); }

std::string QuibAudioLocalizedKey::GetKey() { return BasicEntryInternalExt::GetLanguage(); }

bool AMProtocolUtil::IsKey(const std::string& key) {
    if (key.empty()) return engineLog.Error("参数key为空"), false;
    if (!key.starts_with("am://")) throw ArgumentException("当前key使用了并未使用\"am://\"协议,旧的路径key已经被弃用");
    return true;
}

bool AMProtocolUtil::TryResolveProtocol(const std::string& protocol, std::string& codeName, std::string& bundleName,
                                        std::string& fileName) {
    codeName.clear(), bundleName.clear(), fileName.clear();
    size_t mark = protocol.find("am://");
    if (mark == std::string::npos) return false;
    std::string rest = protocol.substr(mark + 5);
    size_t first = rest.find('/', 1);
    if (first == std::string::npos || first + 1 >= rest.size()) return false;
    size_t second = rest.find('/', first + 2);    // each part has at least one letter
    if (second != std::string::npos && second + 1 < rest.size()) {
        codeName = rest.substr(0, first);
        bundleName = rest.substr(first + 1, second - first - 1);
        fileName = rest.substr(second + 1);
    } else {
        bundleName = rest.substr(0, first);
        fileName = rest.substr(first + 1);
    }
    return true;
}

std::shared_ptr<AudioClip> QuibAudioLoaderBase::LoadClipByKey(const std::string& key, const std::string& lang) {
    if (key.empty()) return nullptr;
    auto clip = LoadAudio(key, lang);
    return !clip && CheckIsLocalizedAudio(key) && lang == "zht" ? LoadAudio(key, "zh") : clip;
}

std::shared_ptr<AudioClip> ResourceAudioLoader::LoadAudio(const std::string& key, const std::string& lang) {
    return resources.Load<AudioClip>(Replace(key, "$", lang));
}

// --- Out of asset bundles ---

bool AssetBundleManagerAudioLoader::IsLocalizedKey(const std::string& key) const {
    std::string code, bundle, file;
    return AMProtocolUtil::TryResolveProtocol(key, code, bundle, file) &&
           AudioManifestManagerV2::Ins().IsLocalized(CodeNameOr(code), bundle);
}

std::shared_ptr<AudioClip> AssetBundleManagerAudioLoader::Load(const std::string& key, const std::string& lang) {
    std::string code, bundle, file;
    if (!AMProtocolUtil::IsKey(key)) return nullptr;
    if (!AMProtocolUtil::TryResolveProtocol(key, code, bundle, file))
        return engineLog.Error("检测到不合法的key:" + key), nullptr;
    std::string path = AudioManifestManagerV2::Ins().GetFilePath(CodeNameOr(code), bundle, file, lang);
    if (path.empty()) return nullptr;
    // Decoded clips stay at hand: scenes ask for lengths and play the same few sounds again and again. All of them would
    // fill the memory.
    constexpr double MostSeconds = 180;
    static std::map<std::string, std::shared_ptr<AudioClip>> known;
    static double seconds = 0;
    if (auto held = known.find(path); held != known.end()) return held->second;
    auto clip = ResourcesManager::Load<AudioClip>(path);
    if (!clip) return engineLog.Error("无法从ResourcesManager中加载正确的AudioClip,路径：" + path), nullptr;
    if ((seconds += clip->Length()) > MostSeconds) known.clear(), seconds = clip->Length();
    return known[path] = clip;
}

std::shared_ptr<AudioClip> QuibAssetBundleAudioLoader::Load(const std::string& key, const std::string& lang) {
    auto clip = LoadClipByKey(key, lang);
    if (clip || !CheckIsLocalizedAudio(key)) return clip;
    return BasicEntryInternalExt::IsChannelInternational() ? LoadAudio(key, "en") : nullptr;
}

}  // namespace quillo
