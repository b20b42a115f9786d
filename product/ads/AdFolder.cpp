/*
 * Finds the advertiser's folder and loads pictures and sounds from it. The loaders share one
 * template that turns a missing file or an exception into null, so callers only check for null.
 */
#include "ads/AdFolder.h"

#include <algorithm>
#include <filesystem>

#include "base/Files.h"
#include "shell/NativeEntry.h"

namespace quillo {

std::string ConfigAdData::GetAdData() {
    auto records = NativeEntry::GetAdvertisementData(ADType::WELCOME);
    // Only the first record counts.
    return records.empty() ? "" : records.front().FolderPath();
}

// The return type is whatever make returns, so one body serves both pictures and sounds.
template <class Make> static auto Load(const std::string& path, Make make) -> decltype(make("")) {
    try {
        auto asset = IsFile(path) ? make(ReadFile(path)) : nullptr;
        if (asset) asset->name = path;
        return asset;
    } catch (const std::exception& exception) {
        return ULog::Exception(exception), nullptr;
    }
}
std::shared_ptr<Texture> WWWLoader::LoadTexture2DFromFile(const std::string& path) { return Load(path, Texture::FromFile); }
std::shared_ptr<AudioClip> WWWLoader::LoadAudioClipFromFile(const std::string& path) {
    return Load(path, AudioClip::FromBytes);
}

std::shared_ptr<Texture> ConfigUtility::LoadAdImage(const std::string& path) {
    auto image = WWWLoader::LoadTexture2DFromFile(path);
    if (!image) ULog::Info("image is not found");
    return image;
}

std::vector<std::string> ConfigUtility::GetAllFiles(const std::string& folder) {
    std::vector<std::string> files;
    std::error_code missing;
    // With an error code, a folder that can't be opened gives an empty loop instead of an
    // exception.
    for (const auto& entry : std::filesystem::directory_iterator(folder, missing))
        if (entry.path().extension() == ".png") files.push_back(entry.path().string());
    // Directory order is unspecified. The sort compares characters, so "id4_10.png" comes before
    // "id4_2.png".
    std::ranges::sort(files);
    return files;
}

}  // namespace quillo
