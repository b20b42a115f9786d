/*
 * Turns the name of a localised audio bundle into a file path inside a language pack and opens
 * that file. IsPathValid splits the name into sections, StitchPath rewrites the last two, and
 * GetActualPath puts the pack's folder in front. StitchPath relies on sections that passed
 * IsPathValid, since it reads the last two without a check.
 */
#include "assets/GoogleBundleExtension.h"

#include "base/Files.h"
#include "base/Text.h"
#include "core/ULog.h"
#include "device/Phone.h"

namespace quillo {

void GoogleBundleExtension::Describe(Type<GoogleBundleExtension>& type) {
    type.FullName("Quillo.Velmo.AssetBundleManager.GoogleBundleExtension");
    type.Method<&GoogleBundleExtension::GoogleBundleEnabled>("GoogleBundleEnabled");
}

std::string GoogleBundleExtension::LocalizedPrefix() {
    // Without the setting, "$" replaces itself and the names stay as they are.
    return VelmoCfg::App().GetString("am_google_bundle_lang_prefix").value_or("$");
}

bool GoogleBundleExtension::IsPathValid(const std::string& path) {
    Sections sections;
    return IsPathValid(path, sections);
}
bool GoogleBundleExtension::IsPathValid(const std::string& path, Sections& sections) {
    // Cleared first and filled only on success, so a rejected name leaves no sections behind.
    sections.clear();
    if (!path.starts_with("audio_master")) return ULog::Error("GoogleBundle目前只支持AudioMaster资源加载"), false;
    // A name without a "$" section is simply not localised, so this case is not logged.
    if (path.find("/$") == std::string::npos) return false;
    Sections found = Split(path, '/');
    // The "$" section must be the second to last. In "audio_master/police/$voice/en" it has index
    // 2, and 2 + 2 equals the size 4. "audio_master/$voice/police/en" fails with 1 + 2.
    for (size_t i = found.size(); i-- > 0;)
        if (found[i].starts_with('$') && i + 2 != found.size())
            return ULog::Error("GoogleBundle加载错误--非法路径：", path), false;
    sections = std::move(found);
    return true;
}

std::string GoogleBundleExtension::ConvertLang(const std::string& lang) {
    return lang == "zht" ? "zh" : lang == "id" ? "in" : lang;
}

std::string GoogleBundleExtension::StitchPath(Sections sections, bool useDefault, bool editor) {
    // A copy is needed because the last section is overwritten below. With the prefix "$", the
    // name ending in "$voice/en" becomes "gbundle#lang_en/audio_master/police/$voice/am_bundle".
    std::string language = sections.back();
    std::string& bundle = sections[sections.size() - 2];
    bundle = Replace(bundle, "$", LocalizedPrefix());
    // For "zht" the pack is "gbundle#lang_zh" and the file "am_bundle_zht"; the suffix keeps the
    // two variants apart.
    bool chinese = language == "zh" || language == "zht";    // both lie in one pack
    sections.back() = chinese ? "am_bundle_" + language : "am_bundle";
    return GetActualPath(sections, useDefault ? "" : ConvertLang(language), editor);
}

std::string GoogleBundleExtension::GetActualPath(const Sections& sections, const std::string& lang, bool editor) {
    std::string pack = lang.empty() ? BUNDLE_NAME : std::string(BUNDLE_NAME) + "#lang_" + lang;
    std::string path = Replace(pack + "/" + Join(sections, "/"), "\\", "/");
    return editor ? path : FileWithin(phone.AssetsFolder(), path);
}

std::string GoogleBundleExtension::ConvertPath(const std::string& path) {
    Sections sections;
    return IsPathValid(path, sections) ? StitchPath(sections, false) : "";
}

std::shared_ptr<BundleArchive> GoogleBundleExtension::LoadAssetBundleFromPath(const std::string& path) {
    Sections sections;
    if (path.empty() || !IsPathValid(path, sections)) return nullptr;
    // An empty path counts as a failure without an attempt to open it. Each failed attempt is
    // logged, so errors can appear even if a later pack supplies the bundle.
    auto open = [](const std::string& file, const char* failure) {
        auto bundle = file.empty() ? nullptr : BundleArchive::Open(file);
        if (!bundle) ULog::Error(failure, file);
        return bundle;
    };
    if (auto bundle = open(StitchPath(sections, false), "GoogleBundleExtension无法加载目标资源：")) return bundle;
    std::string first = Helper ? Helper->GetFirstLangPath(path) : "";
    if (auto bundle = open(first, "GoogleBundleExtension无法加载首语言目标资源：")) return bundle;
    // StitchPath works on its own copy, so `sections` still holds the original name here.
    return open(StitchPath(sections, true), "GoogleBundleExtension无法加载默认资源：");
}

}  // namespace quillo
