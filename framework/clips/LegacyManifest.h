#pragma once

#include <deque>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/Type.h"

namespace quillo {

using namespace engine;

// What "audiomanifest.bin" says: bundles of clips in groups, each for one language or for all.
struct AudioABConfigSubData {
    std::string key;                 // the language, in a localised group
    std::string audioBasePath;
    std::string assetBundleUrl;      // the bundle's file below the platform's folder
    static void Describe(Type<AudioABConfigSubData>& type);
};

struct AudioABConfigData {
    std::string name, prefix;        // bundle and code name of clip keys
    std::string baseUrl;
    bool isLocalizedData = false;
    std::vector<AudioABConfigSubData> subDataList;    // a plain group has one
    const AudioABConfigSubData* GetSubDataByKey(const std::string& key) const;    // null: none
    static void Describe(Type<AudioABConfigData>& type);
};

struct AudioManifest {
    std::string prefix, baseUrl;     // of all its groups; the folder that it lies in
    std::vector<AudioABConfigData> dataList;
    void Optimize();
    static void Describe(Type<AudioManifest>& type);
};

struct AudioAssetBundleUtil {
    static constexpr const char* AUDIO_MANIFEST_FILE_NAME = "audiomanifest.bin";
    static std::string DEFAULT_ROOT();               // the setting am_assetbundle_path
    static std::string ABPathForAssetBundle();       // what "~" stands for
    static std::string GetABPath(std::string baseUrl, const std::string& relativePath);
};

// Reads a manifest's bytes; null when there are none. A found one goes before the default, which reads a plain file.
class IAudioManifestLoader {
public:
    virtual ~IAudioManifestLoader() = default;
    virtual std::optional<std::string> Load(const std::string& path) = 0;
};

class DefaultAudioManifestLoader : public IAudioManifestLoader {
public:
    std::optional<std::string> Load(const std::string& path) override;
    static void Describe(Type<DefaultAudioManifestLoader>& type);

protected:
    static std::optional<std::string> Missing(const std::string& path);    // told in the log
};

// Reads it out of the application package too.
class AudioManifestLoaderInternal : public DefaultAudioManifestLoader {
public:
    std::optional<std::string> Load(const std::string& path) override;
    static void Describe(Type<AudioManifestLoaderInternal>& type);
};

// Knows the groups of all legacy manifests, for the whole run. It reads the default one at once.
class AudioManifestManagerOld {
public:
    AudioManifestManagerOld();
    void LoadManifest(const std::string& path);
    static std::optional<AudioManifest> LoadFromLocalPath(const std::string& path, IAudioManifestLoader& loader);

    // With the folder of its file; null: none. Without a prefix, of any.
    const AudioABConfigData* GetConfigData(const std::string& name, const std::string& prefix, std::string& baseUrl,
                                           bool ignoreCase) const;
    const AudioABConfigData* GetConfigDataBySubData(const AudioABConfigSubData& subData) const;

    inline static std::shared_ptr<AudioManifestManagerOld> installed;    // by the start-up, in the legacy mode

private:
    std::shared_ptr<IAudioManifestLoader> _loader;
    std::deque<AudioManifest> manifestList;    // what it gives out stays where it is
};

}  // namespace quillo
