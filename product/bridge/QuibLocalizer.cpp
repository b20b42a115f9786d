/*
 * Picks the app's language by taking the phone's and passing it through the rule for the platform.
 * A package for simplified Chinese only skips both steps and gets "zh". The supported languages
 * are read from the configuration when first needed and then kept in the object.
 */
#include "bridge/QuibLocalizer.h"

#include <algorithm>

#include "bridge/QuibAndroid.h"
#include "core/BasicEntry.h"
#include "core/VelmoCfg.h"

namespace quillo {

QuibLocalizer::QuibLocalizer() { ULog::Info("=====App Language: " + GetLanguageString()); }

std::string QuibLocalizer::GetLanguageString() {
    if (BasicEntryInternalExt::IsSimplifiedChineseOnly()) return "zh";
    return BasicEntry::IsAndroidPlatform() ? GetAndroidLanguage(GetPhoneLanguage()) : GetIOSLanguage(GetPhoneLanguage());
}
std::string QuibLocalizer::GetPhoneLanguage() {
    if (!BasicEntry::IsAndroidPlatform()) return defaultLocalizer.GetLanguageString();
    // The supported list goes through AppCode too, so "id" from the phone can match there as "in".
    return AppCode(QuibAndroid::CallStatic<std::string>("getLanguage"));
}
std::string QuibLocalizer::GetAndroidLanguage(const std::string& lang) {
    return IsLanguageSupported(lang) ? lang : IsLanguageSupported("en") ? "en" : "zh";
}
std::string QuibLocalizer::GetIOSLanguage(const std::string& lang) {
    return BasicEntryInternalExt::IsArabicApp() ? "ar" : lang == "ar" ? "en" : lang;
}
bool QuibLocalizer::IsLanguageSupported(const std::string& lang) {
    if (supportedLanguages.empty())
        for (const std::string& code : VelmoCfgKeys::SupportedLanguages()) supportedLanguages.push_back(AppCode(code));
    // Without a configured list each language counts as supported, and the phone's language is
    // kept.
    return supportedLanguages.empty() || std::ranges::find(supportedLanguages, lang) != supportedLanguages.end();
}

}  // namespace quillo
