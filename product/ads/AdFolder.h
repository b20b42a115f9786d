#pragma once

#include <string>
#include <vector>

#include "sound/AudioClip.h"
#include "view/Texture.h"

namespace quillo {

using namespace engine;

// An advertiser can replace pictures and sounds of the title and the loading screen. The phone stores the advertiser's files in
// one folder.
struct ConfigAdData {
    static std::string GetAdData();    // the advertiser's folder; "" if there is no advertiser
};

// Subfolders of the advertiser's folder.
struct ResourcesID {
    static constexpr const char *WelcomeTitle = "/P029R001", *WelcomeAudio = "/P029R002", *LoadingBGI = "/P029R003",
                                *LoadingImage = "/P029R004";
};

// Reads a file and blocks meanwhile: use it only for small files. Returns null if the file is missing or unreadable.
struct WWWLoader {
    static std::shared_ptr<Texture> LoadTexture2DFromFile(const std::string& path);
    static std::shared_ptr<AudioClip> LoadAudioClipFromFile(const std::string& path);
};
// Functions for an advertiser's files. A missing file gives null.
struct ConfigUtility {
    static std::shared_ptr<Texture> LoadAdImage(const std::string& path);
    static std::shared_ptr<AudioClip> LoadAdAudio(const std::string& path) { return WWWLoader::LoadAudioClipFromFile(path); }
    static std::vector<std::string> GetAllFiles(const std::string& folder);    // paths of the PNG files in the folder, sorted
};

}  // namespace quillo
