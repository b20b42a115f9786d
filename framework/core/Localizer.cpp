/*
 * Turns the phone's language name into a short code and holds the one current localization, which
 * is the default unless SetLocalier comes before the first use of Current().
 */
#include "core/Localizer.h"

#include <algorithm>
#include <map>

#include "base/Text.h"
#include "core/VelmoCfg.h"
#include "device/Phone.h"

namespace quillo {

std::string DefaultLocalization::GetLanguageDescribe(const std::string& localeLanguage) {
    // Cutting these names to two letters would mislead: "Estonian" would give "es", the code for
    // Spanish. "French" isn't listed and gives "fr".
    static const std::map<std::string, std::string> fixed = {
        {"ChineseSimplified", "zh"}, {"ChineseTraditional", "zht"}, {"Portuguese", "pt"}, {"Spanish", "es"}, {"Estonian", "en"}};
    auto known = fixed.find(localeLanguage);
    return known != fixed.end() ? known->second : engine::Lower(localeLanguage.substr(0, 2));
}

std::string DefaultLocalization::GetLanguageString() { return GetLanguageDescribe(engine::phone.LanguageName()); }

bool DefaultLocalization::IsLanguageSupported(const std::string& lang) {
    if (!supportedLanguages) supportedLanguages = VelmoCfgKeys::SupportedLanguages();
    return std::ranges::find(*supportedLanguages, lang) != supportedLanguages->end();
}

ILocalization& Localizer::Current() {
    if (!current) current = std::make_shared<DefaultLocalization>();
    return *current;
}

void Localizer::SetLocalier(std::shared_ptr<ILocalization> l) {
    if (!l) throw engine::ArgumentNullException("l");
    // This can end the previous object, so don't keep a reference from Current() across it.
    current = std::move(l);
}

}  // namespace quillo
