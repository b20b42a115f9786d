#pragma once

#include <string>

#include "assets/DownloadSoundManager.h"
#include "assets/GoogleBundleExtension.h"
#include "core/BasicEntry.h"

namespace quillo {

// Voices of other languages, which a store delivers beside the application. The phone knows where they lie.
class GoogleBundleExtensionHelper : public IGoogleBundleExtensionHelper {
public:
    std::string GetFirstLangPath(const std::string& originPath) override;
    std::string GetTraditionalChineseFolderName() override { return ""; }
};

// Tips about downloads are spoken in the app's language.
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
    // Copies what is not there yet to where bundles can be written, and lets them be loaded from there. Wants their manifest.
    static void GetVoiceAssetBundle();
};

}  // namespace quillo
