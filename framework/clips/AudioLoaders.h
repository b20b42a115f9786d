#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "sound/AudioClip.h"

namespace quillo {

using namespace engine;

// Loads a clip by its key; null if not found. Each loader has its own form of keys. `lang` is a language code, such as "zh".
class IAudioLoader {
public:
    using Loaded = std::function<void(std::shared_ptr<AudioClip> clip)>;
    virtual ~IAudioLoader() = default;
    virtual std::shared_ptr<AudioClip> Load(const std::string& key) = 0;
    virtual std::shared_ptr<AudioClip> Load(const std::string& key, const std::string& lang) = 0;

    // If IsAsyncLoader returns true, use only the Load functions with `onComplete`, which return before the clip is loaded. In
    // other loaders the functions with `onComplete` throw.
    virtual bool IsAsyncLoader() const { return false; }
    virtual void Load(const std::string& key, Loaded onComplete);
    virtual void Load(const std::string& key, const std::string& lang, Loaded onComplete);
};

// Releases clips from memory. Loaders that keep their clips also derive from this class.
class IAudioUnload {
public:
    virtual ~IAudioUnload() = default;
    virtual void Unload(const std::vector<std::string>& names) = 0;
    void Unload(const std::string& name) { Unload(std::vector{name}); }
    virtual void UnloadAll() = 0;
};

// Provides the language code for calls of Load without `lang`.
class IAudioLocalizedKey {
public:
    virtual ~IAudioLocalizedKey() = default;
    virtual std::string GetKey() = 0;

    inline static std::shared_ptr<IAudioLocalizedKey> installed;    // set by AudioMasterInitializer
    static std::string Current() { return installed ? installed->GetKey() : ""; }
};
class QuibAudioLocalizedKey : public IAudioLocalizedKey {
public:
    std::string GetKey() override;
};

// Parses the keys of clips: "am://code/bundle/file" or "am://bundle/file". The code name stands for a game, such as "police".
struct AMProtocolUtil {
    // Splits a key into its parts; returns false if the key is invalid. `codeName` becomes "" if the key has none.
    static bool TryResolveProtocol(const std::string& protocol, std::string& codeName, std::string& bundleName,
                                   std::string& fileName);
    // Returns true if `key` begins with "am://", and false if it is empty. Throws for any other text.
    static bool IsKey(const std::string& key);
};

// Base of loaders that load the simplified Chinese clip if the traditional Chinese one is missing.
class QuibAudioLoaderBase : public IAudioLoader {
public:
    using IAudioLoader::Load;
    std::shared_ptr<AudioClip> Load(const std::string& key) override { return Load(key, IAudioLocalizedKey::Current()); }
    std::shared_ptr<AudioClip> Load(const std::string& key, const std::string& lang) override {
        return LoadClipByKey(key, lang);
    }

    // For derived classes. LoadAudio loads the clip in exactly this language; null if not found. CheckIsLocalizedAudio returns
    // true if the key has a clip for each language.
    virtual std::shared_ptr<AudioClip> LoadAudio(const std::string& key, const std::string& lang) = 0;
    virtual bool CheckIsLocalizedAudio(const std::string& key) = 0;
    std::shared_ptr<AudioClip> LoadClipByKey(const std::string& key, const std::string& lang);
};

// Loads clips from the application's built-in resources. "$" in a key stands for the language.
class ResourceAudioLoader : public QuibAudioLoaderBase {
public:
    std::shared_ptr<AudioClip> LoadAudio(const std::string& key, const std::string& lang) override;
    bool CheckIsLocalizedAudio(const std::string& key) override { return key.find('$') != std::string::npos; }
};

// Loads clips from asset bundles. The keys begin with "am://".
class AssetBundleManagerAudioLoader : public IAudioLoader {
public:
    explicit AssetBundleManagerAudioLoader(std::optional<std::string> codeName = {}) : CodeName(std::move(codeName)) {}
    const std::optional<std::string> CodeName;    // code name of the game, for keys without a code name

    using IAudioLoader::Load;
    std::shared_ptr<AudioClip> Load(const std::string& key) override { return Load(key, IAudioLocalizedKey::Current()); }
    std::shared_ptr<AudioClip> Load(const std::string& key, const std::string& lang) override;
    bool IsLocalizedKey(const std::string& key) const;

private:
    std::optional<std::string> CodeNameOr(const std::string& named) const { return named.empty() ? CodeName : named; }
};

// Like AssetBundleManagerAudioLoader, but with fallbacks for missing clips: simplified Chinese for traditional Chinese and, in
// apps for abroad, English for any language.
class QuibAssetBundleAudioLoader : public QuibAudioLoaderBase {
public:
    explicit QuibAssetBundleAudioLoader(std::optional<std::string> codeName = {}) : InnerLoader(std::move(codeName)) {}
    AssetBundleManagerAudioLoader InnerLoader;

    using QuibAudioLoaderBase::Load;
    std::shared_ptr<AudioClip> Load(const std::string& key, const std::string& lang) override;

    std::shared_ptr<AudioClip> LoadAudio(const std::string& key, const std::string& lang) override {
        return InnerLoader.Load(key, lang);
    }
    bool CheckIsLocalizedAudio(const std::string& key) override {
        return key.starts_with("am://") && InnerLoader.IsLocalizedKey(key);
    }
};

}  // namespace quillo
