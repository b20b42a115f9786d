#include "assets/GoogleBundleExtension.h"

#include "base/Files.h"
#include "base/Text.h"
#include "core/ULog.h"
#include "core/VelmoCfg.h"
#include "device/Phone.h"

namespace quillo {

std::string GoogleBundleExtension::LocalizedPrefix() {
    return VelmoCfg::App().GetString("am_google_bundle_lang_prefix").value_or("$");
}
bool GoogleBundleExtension::GoogleBundleEnabled() { return VelmoCfg::App().GetBool("am_google_bundle_enabled"); }

bool GoogleBundleExtension::IsPathValid(const std::string& path, Sections& sections) {
    sections.clear();
    if (!path.starts_with("audio_master")) return ULog::Error("GoogleBundle目前只支持AudioMaster资源加载"), false;
    if (path.find("/$") == std::string::npos) return false;
    Sections found = Split(path, '/');
    for (size_t i = found.size(); i-- > 0;)
        if (found[i].starts_with('$') && i + 2 != found.size())
            return ULog::Error("GoogleBundle加载错误--非法路径：", path), false;
    sections = std::move(found);
    return true;
}

std::string GoogleBundleExtension::ConvertLang(const std::string& lang) {
    return lang == "zht" ? "zh" : lang == "id" ? "in" : lang;
}

std::string GoogleBundleExtension::StitchPath(Sections sections, bool useDefault) {
    std::string language = sections.back();
    std::string& bundle = sections[sections.size() - 2];
    bundle = Replace(bundle, "$", LocalizedPrefix());
    bool chinese = language == "zh" || language == "zht";    // both lie in one pack
    sections.back() = chinese ? "am_bundle_" + language : "am_bundle";
    std::string pack =
        useDefault || language.empty() ? BUNDLE_NAME : std::string(BUNDLE_NAME) + "#lang_" + ConvertLang(language);
    return FileWithin(phone.AssetsFolder(), Replace(pack + "/" + Join(sections, "/"), "\\", "/"));
}

std::string GoogleBundleExtension::ConvertPath(const std::string& path) {
    Sections sections;
    return IsPathValid(path, sections) ? StitchPath(sections, false) : "";
}

std::shared_ptr<BundleArchive> GoogleBundleExtension::LoadAssetBundleFromPath(const std::string& path) {
    Sections sections;
    if (path.empty() || !IsPathValid(path, sections)) return nullptr;
    std::string target = StitchPath(sections, false), first = Helper ? Helper->GetFirstLangPath(path) : "",
                plain = StitchPath(sections, true);
    for (auto [file, failure] : {std::pair(target, "GoogleBundleExtension无法加载目标资源："),
                                 {first, "GoogleBundleExtension无法加载首语言目标资源："},
                                 {plain, "GoogleBundleExtension无法加载默认资源："}}) {
        if (auto bundle = file.empty() ? nullptr : BundleArchive::Open(file)) return bundle;
        ULog::Error(failure, file);
    }
    return nullptr;
}

}  // namespace quillo
