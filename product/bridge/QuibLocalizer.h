#pragma once

#include <string>
#include <vector>

#include "core/Localizer.h"

namespace quillo {

// Chooses the app's language: that of the phone, if this package supports it.
class QuibLocalizer : public ILocalization {
public:
    QuibLocalizer();
    std::string GetLanguageString() override;
    bool IsLanguageSupported(const std::string& lang) override;
    std::string GetPhoneLanguage();
    // On Android: returns `lang` if this package supports it, otherwise "en", or "zh" if English isn't supported either.
    std::string GetAndroidLanguage(const std::string& lang);
    // On iOS: always returns "ar" in the Arabic app. Other apps get `lang`, but "en" instead of "ar".
    std::string GetIOSLanguage(const std::string& lang);

    // The phone calls Indonesian "id", the app's files call it "in".
    static std::string AppCode(const std::string& language) { return language == "id" ? "in" : language; }

private:
    std::vector<std::string> supportedLanguages;
    DefaultLocalization defaultLocalizer;
};

}  // namespace quillo
