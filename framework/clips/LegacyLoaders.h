#pragma once

#include "clips/AudioLoaders.h"
#include "clips/LegacyManifest.h"
#include "data/BundleArchive.h"

namespace quillo {

// Loads clips from the bundle files that a legacy manifest lists. The keys begin with "am://". A file is opened for its first
// clip and stays open until Unload. Used only with the setting disable_audio_master_v2.
class LocalAudioAssetBundleLoader : public IAudioLoader, public IAudioUnload {
public:
    explicit LocalAudioAssetBundleLoader(std::string codeName = "") : _codeName(std::move(codeName)) {}

    using IAudioLoader::Load;
    std::shared_ptr<AudioClip> Load(const std::string& key) override { return Load(key, IAudioLocalizedKey::Current()); }
    std::shared_ptr<AudioClip> Load(const std::string& key, const std::string& lang) override;

    // Finds the bundle that contains the clip with the key `protocol`; null if not found. Sets `baseUrl` to the folder of the
    // manifest, and `bundleName` and `fileName` to the parts of the key. Failures are logged.
    const AudioABConfigSubData* GetConfigSubDataByProtocol(const std::string& protocol, const std::string& lang,
                                                           std::string& baseUrl, std::string& bundleName,
                                                           std::string& fileName, bool& isLocalizedData) const;

    using IAudioUnload::Unload;
    void Unload(const std::vector<std::string>& names) override;    // names of bundles, as in the keys; any letter case
    void UnloadAll() override { _cachedAssetBundles.clear(); }

private:
    struct CachedAudioAssetBundle {
        const AudioABConfigSubData* subData;
        std::shared_ptr<BundleArchive> assetBundle;
    };
    std::shared_ptr<BundleArchive> Open(const AudioABConfigSubData& subData, const std::string& baseUrl);

    std::string _codeName;    // name of the game, such as "police", for keys that contain no game's name
    std::vector<CachedAudioAssetBundle> _cachedAssetBundles;
};

// Like LocalAudioAssetBundleLoader, but loads the simplified Chinese clip if the traditional Chinese one is missing.
class QuibAssetBundleAudioLoaderOld : public QuibAudioLoaderBase, public IAudioUnload {
public:
    explicit QuibAssetBundleAudioLoaderOld(std::string codeName = "") : InnerLoader(std::move(codeName)) {}
    LocalAudioAssetBundleLoader InnerLoader;

    using IAudioUnload::Unload;
    void Unload(const std::vector<std::string>& names) override { InnerLoader.Unload(names); }
    void UnloadAll() override { InnerLoader.UnloadAll(); }

    std::shared_ptr<AudioClip> LoadAudio(const std::string& key, const std::string& lang) override {
        return InnerLoader.Load(key, lang);
    }
    bool CheckIsLocalizedAudio(const std::string& key) override;
};

// Loads clips below the project folder `root_dir`. With the folder "sfx", the key "am://any/a/b" loads "sfx/a/b.ogg"; "any" is
// ignored. If `isLocalize` is true, each language has a folder, such as "sfx/en". `extensions` are tried in order; if there are
// none, ".ogg" is used.
class CustomAudioLoader : public IAudioLoader, public IAudioUnload {
public:
    CustomAudioLoader() = default;
    CustomAudioLoader(const std::string& root_dir, bool isLocalize, std::vector<std::string> extensions);

    using IAudioLoader::Load;
    std::shared_ptr<AudioClip> Load(const std::string& key) override { return Load(key, IAudioLocalizedKey::Current()); }
    std::shared_ptr<AudioClip> Load(const std::string& key, const std::string& lang) override;
    void Load(const std::string&, Loaded) override {}    // not supported: never calls back

    using IAudioUnload::Unload;
    void Unload(const std::vector<std::string>&) override {}    // nothing to release: the loader keeps no clips
    void UnloadAll() override {}

private:
    std::string m_root_dir;                     // ends with "/"
    bool m_islocalized = false;
    std::vector<std::string> m_extensions;
};

}  // namespace quillo
