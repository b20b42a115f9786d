#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/VelmoCfg.h"
#include "data/BundleArchive.h"

namespace quillo {

using namespace engine;

// Finds language packs on the phone, see GoogleBundleExtension. GetFirstLangPath returns the path of a bundle's file in the
// first pack that it finds, whatever the pack's language. `originPath` is the bundle's name.
class IGoogleBundleExtensionHelper {
public:
    virtual ~IGoogleBundleExtensionHelper() = default;
    virtual std::string GetFirstLangPath(const std::string& originPath) = 0;    // "" if no pack is found
    virtual std::string GetTraditionalChineseFolderName() = 0;
};

// Opens asset bundles in language packs. A pack is a folder with the sounds of one language, for example "gbundle#lang_en", and
// ships with the application. It holds only localised audio bundles, such as "audio_master/police/$voice/en". The functions
// take such a bundle name as `path`.
struct GoogleBundleExtension {
    static constexpr const char* BUNDLE_NAME = "gbundle";
    inline static std::shared_ptr<IGoogleBundleExtensionHelper> Helper;
    using Sections = std::vector<std::string>;

    static std::string LocalizedPrefix();    // packs use this prefix instead of "$" in names like "$voice"
    static bool GBundleEnabled(const VelmoCfg::AppClass& app) { return app.GetBool("am_google_bundle_enabled"); }
    static bool GoogleBundleEnabled() { return GBundleEnabled(VelmoCfg::App()); }
    // Return true for the name of a localised audio bundle. `sections` receives the parts of the name between the slashes.
    static bool IsPathValid(const std::string& path);
    static bool IsPathValid(const std::string& path, Sections& sections);

    // Return the path of a bundle's file in the pack of its language; "" if the bundle's name is invalid. `useDefault` selects
    // the pack "gbundle", which has no language. `editor` makes the path relative: it begins with the pack's folder.
    static std::string ConvertPath(const std::string& path);
    static std::string StitchPath(Sections sections, bool useDefault, bool editor = false);
    static std::string GetEditorPath(const Sections& sections) { return StitchPath(sections, false, true); }
    static std::string GetActualPath(const Sections& sections, const std::string& lang, bool editor);

    // Converts a language's name in the app to its name in the packs: "zht" to "zh", "id" to "in". The next two functions
    // return their argument unchanged.
    static std::string ConvertLang(const std::string& lang);
    static std::string ReverseConvertLang(const std::string& lang) { return lang; }
    static std::string ConvertLangByPath(const std::string& path) { return path; }

    // Opens a bundle from the first of these packs that contains it: the pack of its language, the first pack found on the
    // phone, the pack without a language. Null if not found.
    static std::shared_ptr<BundleArchive> LoadAssetBundleFromPath(const std::string& path);

    static void Describe(Type<GoogleBundleExtension>& type);
};

}  // namespace quillo
