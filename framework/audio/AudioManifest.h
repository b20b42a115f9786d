#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace quillo {

// Where the clips lie: built from the names of the audio bundles, at the first look-up that finds the bundle manager ready.
//
//   audio_master/police/voice          a plain bundle of the code name police
//   audio_master/police/$voice/en      one language of a localised bundle
class AudioManifestManagerV2 {
public:
    struct Bundle {
        bool IsLocalized = false;
        std::map<std::string, std::string> Files;                                  // by file name, the asset's path
        std::map<std::string, std::map<std::string, std::string>> LocalizedFiles;  // by language
    };

    // The asset path of a clip, or "". What is missing is told in the log.
    std::string GetFilePath(std::string codeName, std::string bundleName, std::string fileName, std::string lang);
    bool IsLocalized(std::string codeName, std::string bundleName);

private:
    using Bundles = std::map<std::string, Bundle>;
    bool LoadAudioManifest();
    void Read(const std::string& name, const std::vector<std::string>& assets);
    std::optional<std::map<std::string, Bundles>> Manifest;    // by code name; "" for bundles without one
};

}  // namespace quillo
