#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/VelmoCfg.h"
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
    static bool GBundleEnabled(const VelmoCfg::AppClass& app) { return app.GetBool("am_google_bundle_enabled"); }
    static bool GoogleBundleEnabled() { return GBundleEnabled(VelmoCfg::App()); }
    static bool IsPathValid(const std::string& path);
    static bool IsPathValid(const std::string& path, Sections& sections);

    // The file of a bundle in the pack of its language, or in the one without; "" for a name that is not valid. For the
    // makers' editor it begins at the pack's folder.
    static std::string ConvertPath(const std::string& path);
    static std::string StitchPath(Sections sections, bool useDefault, bool editor = false);
    static std::string GetEditorPath(const Sections& sections) { return StitchPath(sections, false, true); }
    static std::string GetActualPath(const Sections& sections, const std::string& lang, bool editor);

    // A pack's language is not always the app's; what is in a pack keeps its own.
    static std::string ConvertLang(const std::string& lang);
    static std::string ReverseConvertLang(const std::string& lang) { return lang; }
    static std::string ConvertLangByPath(const std::string& path) { return path; }

    // From the pack of its language, else the first one there is, else the one without a language.
    static std::shared_ptr<BundleArchive> LoadAssetBundleFromPath(const std::string& path);

    static void Describe(Type<GoogleBundleExtension>& type);
};

}  // namespace quillo
