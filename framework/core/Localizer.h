#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/Error.h"

namespace quillo {

// Provides the app's language. Codes are lower-case: "zh", "zht" for traditional Chinese, "en".
class ILocalization {
public:
    virtual ~ILocalization() = default;
    virtual std::string GetLanguageString() = 0;
    virtual bool IsLanguageSupported(const std::string& lang) = 0;
};

// Provides the phone's language, even if the game does not support it. The configuration lists the supported languages.
class DefaultLocalization : public ILocalization {
public:
    std::string GetLanguageString() override;
    bool IsLanguageSupported(const std::string& lang) override;
    static std::string GetLanguageDescribe(const std::string& localeLanguage);    // "ChineseSimplified" gives "zh"

private:
    std::optional<std::vector<std::string>> supportedLanguages;
};

// Holds the ILocalization that the whole framework uses.
class Localizer {
public:
    static ILocalization& Current();
    static void SetLocalier(std::shared_ptr<ILocalization> l);

private:
    inline static std::shared_ptr<ILocalization> current;
};

}  // namespace quillo
