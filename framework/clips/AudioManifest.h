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

// The audio bundles of one game. The code name stands for the game, such as "police"; it is null for bundles of no game.
struct AudioManifestData {
    std::optional<std::string> CodeName;
    std::vector<AudioAssetBundleData> AssetBundles;
    AudioAssetBundleData* GetAssetBundleByName(const std::string& name);    // null if not found
};

struct AudioManifestV2 {
    std::vector<AudioManifestData> ManifestDataList;
    AudioManifestData* GetManifestByCodeName(const std::optional<std::string>& codeName);
};

// Finds the asset path of a clip. The first search reads the names of the audio bundles, if AssetBundleManager is ready:
//
//   audio_master/police/voice          the bundle "voice" of the code name "police"
//   audio_master/police/$voice/en      the same, if localised: one bundle for each language
class AudioManifestManagerV2 : public LazyEasyAccess<AudioManifestManagerV2> {
public:
    using CodeName = std::optional<std::string>;
    std::optional<AudioManifestV2> Mainfest;    // null before LoadAudioManifest has succeeded
    void LoadAudioManifest();

    // Returns the asset path of a clip, or "" if not found. Failures are logged.
    std::string GetFilePath(const CodeName& codeName, const std::string& bundleName, const std::string& fileName,
                            const std::string& lang);
    bool IsLocalized(const CodeName& codeName, const std::string& bundleName);

private:
    void Read(const std::string& name, const std::vector<std::string>& assets);
};

}  // namespace quillo
