#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "core/Singletons.h"

namespace quillo {

struct AudioAssetBundleData {
    using AssetPaths = std::map<std::string, std::string>;    // by file name without folder and extension
    std::string Name;
    bool IsLocalized = false;
    AssetPaths Files;
    std::map<std::string, AssetPaths> LocalizedFiles;         // by language
};

struct AudioManifestData {
    std::optional<std::string> CodeName;    // none: of bundles that name no product
    std::vector<AudioAssetBundleData> AssetBundles;
    AudioAssetBundleData* GetAssetBundleByName(const std::string& name);    // null: none
};

struct AudioManifestV2 {
    std::vector<AudioManifestData> ManifestDataList;
    AudioManifestData* GetManifestByCodeName(const std::optional<std::string>& codeName);
};

// Where the clips lie: built from the names of the audio bundles, at the first look-up that finds the bundle manager ready.
//
//   audio_master/police/voice          a plain bundle of the code name police
//   audio_master/police/$voice/en      one language of a localised bundle
class AudioManifestManagerV2 : public LazyEasyAccess<AudioManifestManagerV2> {
public:
    using CodeName = std::optional<std::string>;
    std::optional<AudioManifestV2> Mainfest;    // none until it can be built
    void LoadAudioManifest();

    // The asset path of a clip, or "". What is missing is told in the log.
    std::string GetFilePath(const CodeName& codeName, const std::string& bundleName, const std::string& fileName,
                            const std::string& lang);
    bool IsLocalized(const CodeName& codeName, const std::string& bundleName);

private:
    void Read(const std::string& name, const std::vector<std::string>& assets);
};

}  // namespace quillo
