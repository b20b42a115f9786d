#pragma once

#include <memory>
#include <string>
#include <vector>

#include "data/BundleArchive.h"

namespace quillo {

using namespace engine;

// Finds the first language pack that a phone has.
class IGoogleBundleExtensionHelper {
public:
    virtual ~IGoogleBundleExtensionHelper() = default;
    virtual std::string GetFirstLangPath(const std::string& originPath) = 0;    // "" when there is none
    virtual std::string GetTraditionalChineseFolderName() = 0;
};

// Voices of other languages may come in packs of their own beside the application: "gbundle#lang_en/audio_master/…". Only
// localised audio bundles lie there, "audio_master/police/$voice/en".
struct GoogleBundleExtension {
    static constexpr const char* BUNDLE_NAME = "gbundle";
    inline static std::shared_ptr<IGoogleBundleExtensionHelper> Helper;
    using Sections = std::vector<std::string>;

    static std::string LocalizedPrefix();    // what stands for the "$" in a pack
    static bool GoogleBundleEnabled();
    static bool IsPathValid(const std::string& path, Sections& sections);
    static std::string ConvertPath(const std::string& path);    // "" for a name that is not valid
    static std::string StitchPath(Sections sections, bool useDefault);
    static std::string ConvertLang(const std::string& lang);

    // From the pack of its language, else the first one there is, else the one without a language.
    static std::shared_ptr<BundleArchive> LoadAssetBundleFromPath(const std::string& path);
};

}  // namespace quillo
