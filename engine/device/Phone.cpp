#include "device/Phone.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstdlib>
#include <ctime>
#include <filesystem>
#include <map>

#include "data/Preferences.h"
#include "data/Resources.h"
#include "device/NativePanel.h"
#include "device/PhoneWords.h"
#include "device/Plugin.h"

namespace engine {

Phone phone;

std::string Phone::LanguageName() const {
    static const std::map<std::string, std::string> names = {
        {"af", "Afrikaans"}, {"ar", "Arabic"}, {"eu", "Basque"}, {"be", "Belarusian"}, {"bg", "Bulgarian"},
        {"ca", "Catalan"}, {"zh", "ChineseSimplified"}, {"zht", "ChineseTraditional"}, {"cs", "Czech"}, {"da", "Danish"},
        {"nl", "Dutch"}, {"en", "English"}, {"et", "Estonian"}, {"fo", "Faroese"}, {"fi", "Finnish"}, {"fr", "French"},
        {"de", "German"}, {"el", "Greek"}, {"he", "Hebrew"}, {"hu", "Hungarian"}, {"is", "Icelandic"},
        {"id", "Indonesian"}, {"it", "Italian"}, {"ja", "Japanese"}, {"ko", "Korean"}, {"lv", "Latvian"},
        {"lt", "Lithuanian"}, {"no", "Norwegian"}, {"pl", "Polish"}, {"pt", "Portuguese"}, {"ro", "Romanian"},
        {"ru", "Russian"}, {"sh", "SerboCroatian"}, {"sk", "Slovak"}, {"sl", "Slovenian"}, {"es", "Spanish"},
        {"sv", "Swedish"}, {"th", "Thai"}, {"tr", "Turkish"}, {"uk", "Ukrainian"}, {"vi", "Vietnamese"}};
    auto known = names.find(language);
    return known == names.end() ? "Unknown" : known->second;
}

void Phone::SetTimeZone(const std::string& zone) {
    if (zone.empty()) unsetenv("TZ");
    else setenv("TZ", zone.c_str(), 1);
    tzset();
}

void Phone::SetFolder(const std::string& path) {
    folder = path;
    std::error_code ignored;    // errors show when something is written
    for (const std::string& each : {DataFolder(), FilesFolder()}) std::filesystem::create_directories(each, ignored);
    preferences.Open(folder + "/preferences");
}

bool Phone::Allows(const std::string& permission) const { return std::ranges::find(refused, permission) == refused.end(); }

void Phone::AskFor(std::vector<std::string> permissions, std::function<void(bool)> answer) {
    auto missing = std::ranges::find_if(permissions, [this](const std::string& asked) { return !Allows(asked); });
    if (missing == permissions.end()) {
        if (answer) answer(true);
        return;
    }
    const Words& words = PhoneWords();
    std::string name = *missing;
    const char* what = name.ends_with("AUDIO") ? words.microphone : name.ends_with("CAMERA") ? words.camera : words.files;
    NativePanel::Ask(fmt::format("{}\n{}", what, words.allow), {words.refused, words.allowed}, [=, this](int button) {
        if (button == 1) return std::erase(refused, name), AskFor(permissions, answer);
        if (answer) answer(false);
    });
}

void Phone::OpenAddress(const std::string& address) {
    plugin.Note("openAddress " + address);
    NativePanel::Toast(PhoneWords().noApp);
}

void Phone::Describe(Type<Phone>& type) { type.Static("refused", &phone.refused); }

std::string Phone::AssetsFolder() const { return resources.folder + "/streaming"; }

}  // namespace engine
