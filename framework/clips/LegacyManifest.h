#pragma once

#include <deque>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/Type.h"

namespace quillo {

using namespace engine;

// One bundle of clips. The file "audiomanifest.bin" contains an AudioManifest, which lists such bundles in groups.
struct AudioABConfigSubData {
    std::string key;                 // the language, if the group is localised
    std::string audioBasePath;       // unused; part of the file format
    std::string assetBundleUrl;      // path of the bundle's file in the folder "android" beside the manifest
    static void Describe(Type<AudioABConfigSubData>& type);
};

// A group of bundles: one bundle for each language, or a single one for all languages.
struct AudioABConfigData {
    std::string name, prefix;        // the keys of the group's clips begin with "am://PREFIX/NAME/"
    std::string baseUrl;
    bool isLocalizedData = false;
    std::vector<AudioABConfigSubData> subDataList;
    const AudioABConfigSubData* GetSubDataByKey(const std::string& key) const;    // null if not found
    static void Describe(Type<AudioABConfigData>& type);
};

struct AudioManifest {
    std::string prefix, baseUrl;     // prefix: the game's name in the keys of all groups; baseUrl: folder of the manifest file
    std::vector<AudioABConfigData> dataList;
    void Optimize();                 // copies `prefix` to all groups
    static void Describe(Type<AudioManifest>& type);
};

struct AudioAssetBundleUtil {
    static constexpr const char* AUDIO_MANIFEST_FILE_NAME = "audiomanifest.bin";
    static std::string DEFAULT_ROOT();               // folder of the default manifest, relative to the assets
    static std::string ABPathForAssetBundle();       // the folder that replaces a "~" at the start of a baseUrl
    // Returns the path of a bundle's file. `baseUrl` is the folder of the manifest, `relativePath` the bundle's assetBundleUrl.
    static std::string GetABPath(std::string baseUrl, const std::string& relativePath);
};

// Reads a manifest's bytes; null if missing. DefaultAudioManifestLoader is used only if `types.cpp` registers no other
// subclass.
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
    static std::optional<std::string> Missing(const std::string& path);    // logs that the file is missing; returns null
};

// Also reads manifests inside the application package.
class AudioManifestLoaderInternal : public DefaultAudioManifestLoader {
public:
    std::optional<std::string> Load(const std::string& path) override;
    static void Describe(Type<AudioManifestLoaderInternal>& type);
};

// Holds the bundle groups (AudioABConfigData) of all loaded legacy manifests. The constructor loads the default manifest.
class AudioManifestManagerOld {
public:
    AudioManifestManagerOld();
    void LoadManifest(const std::string& path);
    static std::optional<AudioManifest> LoadFromLocalPath(const std::string& path, IAudioManifestLoader& loader);

    // Returns a group, or null if not found. Sets `baseUrl` to the folder of the group's manifest. An empty `prefix` matches
    // all groups.
    const AudioABConfigData* GetConfigData(const std::string& name, const std::string& prefix, std::string& baseUrl,
                                           bool ignoreCase) const;
    const AudioABConfigData* GetConfigDataBySubData(const AudioABConfigSubData& subData) const;

    inline static std::shared_ptr<AudioManifestManagerOld> installed;    // set only if disable_audio_master_v2 is on

private:
    std::shared_ptr<IAudioManifestLoader> _loader;
    std::deque<AudioManifest> manifestList;    // a deque, so that returned pointers stay valid
};

}  // namespace quillo
