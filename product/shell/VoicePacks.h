#pragma once

#include <string>

#include "assets/DownloadSoundManager.h"
#include "assets/GoogleBundleExtension.h"
#include "core/BasicEntry.h"

namespace quillo {

// Finds the voices of other languages, which the store delivers beside the application.
class GoogleBundleExtensionHelper : public IGoogleBundleExtensionHelper {
public:
    std::string GetFirstLangPath(const std::string& originPath) override;
    std::string GetTraditionalChineseFolderName() override { return ""; }
};

// Download tips use the app's language.
class DownLoadSoundHelper : public LanguageHelper {
public:
    std::string GetLanguage() override { return BasicEntryInternalExt::GetLanguage(); }
};

struct GoogleVoiceDownload {
    // An entry of a pack's "config.json": a bundle file in it, and the folder below "audio_master" where it belongs.
    struct Data {
        std::string name, dest;
        static void Describe(Type<Data>& type);
    };
    // Copies missing bundles to the folder for downloaded ones and loads them from there. Needs the bundle manifest.
    static void GetVoiceAssetBundle();
};

}  // namespace quillo
