#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "core/Singletons.h"

namespace quillo {

// The clips of one audio bundle.
struct AudioAssetBundleData {
    using AssetPaths = std::map<std::string, std::string>;    // by file name without folder and extension
    std::string Name;
    bool IsLocalized = false;
    AssetPaths Files;
    std::map<std::string, AssetPaths> LocalizedFiles;         // by language
};

struct AudioManifestData {
    std::optional<std::string> CodeName;    // null: for bundles without a code name
    std::vector<AudioAssetBundleData> AssetBundles;
    AudioAssetBundleData* GetAssetBundleByName(const std::string& name);    // null if not found
};

struct AudioManifestV2 {
    std::vector<AudioManifestData> ManifestDataList;
    AudioManifestData* GetManifestByCodeName(const std::optional<std::string>& codeName);
};

// Finds the clips' assets. Built from the names of the audio bundles at the first search, once the bundle manager is ready.
//
//   audio_master/police/voice          a plain bundle of the code name police
//   audio_master/police/$voice/en      one language of a localised bundle
class AudioManifestManagerV2 : public LazyEasyAccess<AudioManifestManagerV2> {
public:
    using CodeName = std::optional<std::string>;
    std::optional<AudioManifestV2> Mainfest;    // empty until the bundle manager is ready
    void LoadAudioManifest();

    // Returns the asset path of a clip, or "" with a log line.
    std::string GetFilePath(const CodeName& codeName, const std::string& bundleName, const std::string& fileName,
                            const std::string& lang);
    bool IsLocalized(const CodeName& codeName, const std::string& bundleName);

private:
    void Read(const std::string& name, const std::vector<std::string>& assets);
};

}  // namespace quillo
