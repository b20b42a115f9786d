#pragma once

#include <string>
#include <vector>

#include "core/Localizer.h"

namespace quillo {

// The phone's language, as far as this package speaks it.
class QuibLocalizer : public ILocalization {
public:
    QuibLocalizer();
    std::string GetLanguageString() override;
    bool IsLanguageSupported(const std::string& lang) override;
    std::string GetPhoneLanguage();
    std::string GetAndroidLanguage(const std::string& lang);    // the nearest to it that this package speaks
    std::string GetIOSLanguage(const std::string& lang);

    // The phone's code for Indonesian is not the one that the app's files have.
    static std::string AppCode(const std::string& language) { return language == "id" ? "in" : language; }

private:
    std::vector<std::string> supportedLanguages;
    DefaultLocalization defaultLocalizer;
};

}  // namespace quillo
