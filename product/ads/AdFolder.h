#pragma once

#include <string>
#include <vector>

#include "sound/AudioClip.h"
#include "view/Texture.h"

namespace quillo {

using namespace engine;

// An advertiser may dress the game's title and its loading screen. The phone keeps the pictures and the sound for that in a
// folder of their own.
struct ConfigAdData {
    static std::string GetAdData();    // that folder; "" when nobody does
};

// What lies where in it.
struct ResourcesID {
    static constexpr const char *WelcomeTitle = "/P029R001", *WelcomeAudio = "/P029R002", *LoadingBGI = "/P029R003",
                                *LoadingImage = "/P029R004";
};

// Reads files of the phone at once: only small ones. Null when one is missing or of another kind.
struct WWWLoader {
    static std::shared_ptr<Texture> LoadTexture2DFromFile(const std::string& path);
    static std::shared_ptr<AudioClip> LoadAudioClipFromFile(const std::string& path);
};
struct ConfigUtility {
    static std::shared_ptr<Texture> LoadAdImage(const std::string& path);
    static std::shared_ptr<AudioClip> LoadAdAudio(const std::string& path) { return WWWLoader::LoadAudioClipFromFile(path); }
    static std::vector<std::string> GetAllFiles(const std::string& folder);    // its PNG pictures, by name
};

}  // namespace quillo
