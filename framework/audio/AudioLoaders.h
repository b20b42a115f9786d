#pragma once

#include <memory>
#include <string>
#include <vector>

#include "sound/AudioClip.h"

namespace quillo {

using namespace engine;

// Turns a key into a clip; null when there is none.
class IAudioLoader {
public:
    virtual ~IAudioLoader() = default;
    virtual std::shared_ptr<AudioClip> Load(const std::string& key) = 0;
    virtual std::shared_ptr<AudioClip> Load(const std::string& key, const std::string& lang) = 0;
};

// A loader that keeps its clips can be asked to let them go.
class IAudioUnload {
public:
    virtual ~IAudioUnload() = default;
    virtual void Unload(const std::vector<std::string>& names) = 0;
    virtual void UnloadAll() = 0;
};

// The language that is meant where a load names none.
class IAudioLocalizedKey {
public:
    virtual ~IAudioLocalizedKey() = default;
    virtual std::string GetKey() = 0;
};
class QuibAudioLocalizedKey : public IAudioLocalizedKey {
public:
    std::string GetKey() override;
};

// Falls back from traditional to simplified Chinese where a clip exists once per language.
class QuibAudioLoaderBase : public IAudioLoader {
public:
    using IAudioLoader::Load;
    std::shared_ptr<AudioClip> Load(const std::string& key) override;

protected:
    virtual std::shared_ptr<AudioClip> LoadAudio(const std::string& key, const std::string& lang) = 0;
    virtual bool CheckIsLocalizedAudio(const std::string& key) = 0;
    std::shared_ptr<AudioClip> LoadClipByKey(const std::string& key, const std::string& lang);
};

// Reads "am://" keys from asset bundles; keys that name no code name take this one.
class QuibAssetBundleAudioLoader : public QuibAudioLoaderBase {
public:
    explicit QuibAssetBundleAudioLoader(std::string codeName = "") : codeName(std::move(codeName)) {}
    using QuibAudioLoaderBase::Load;
    std::shared_ptr<AudioClip> Load(const std::string& key, const std::string& lang) override;

protected:
    std::shared_ptr<AudioClip> LoadAudio(const std::string& key, const std::string& lang) override;
    bool CheckIsLocalizedAudio(const std::string& key) override;

private:
    std::string codeName;
};

// Reads built-in resources; "$" in a path stands for the language.
class ResourceAudioLoader : public QuibAudioLoaderBase {
public:
    using QuibAudioLoaderBase::Load;
    std::shared_ptr<AudioClip> Load(const std::string& key, const std::string& lang) override { return LoadClipByKey(key, lang); }

protected:
    std::shared_ptr<AudioClip> LoadAudio(const std::string& key, const std::string& lang) override;
    bool CheckIsLocalizedAudio(const std::string& key) override { return key.find('$') != std::string::npos; }
};

// "am://code/bundle/file" or "am://bundle/file".
struct AMProtocolUtil {
    static bool TryResolveProtocol(const std::string& protocol, std::string& codeName, std::string& bundleName, std::string& fileName);
};

}  // namespace quillo
