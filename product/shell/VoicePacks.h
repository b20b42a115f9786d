#pragma once

#include <string>

#include "assets/DownloadSoundManager.h"
#include "assets/GoogleBundleExtension.h"
#include "core/BasicEntry.h"

namespace quillo {

// Finds voice files in a language pack, which the store delivers beside the application.
class GoogleBundleExtensionHelper : public IGoogleBundleExtensionHelper {
public:
    // Returns the path of the bundle `originPath` in the first language pack found; "" if there is no pack.
    std::string GetFirstLangPath(const std::string& originPath) override;
    std::string GetTraditionalChineseFolderName() override { return ""; }
};

// Chooses the language of the spoken tips about downloads: the app's language.
class DownLoadSoundHelper : public LanguageHelper {
public:
    std::string GetLanguage() override { return BasicEntryInternalExt::GetLanguage(); }
};

struct GoogleVoiceDownload {
    // An entry of "config.json" in a voice pack: the name of a bundle file in the pack, and the folder below "audio_master" to
    // which it belongs.
    struct Data {
        std::string name, dest;
        static void Describe(Type<Data>& type);
    };
    // Copies the voice pack's bundles to the folder of downloaded bundles, except those that are there already. The game then
    // loads them from that folder. Call this function after the bundle manifest has been loaded.
    static void GetVoiceAssetBundle();
};

}  // namespace quillo
