#include "device/Session.h"

#include <ctime>
#include <filesystem>

#include "base/Error.h"
#include "data/Preferences.h"
#include "world/Clocks.h"

namespace engine {

Session session;

void Session::Begin(const std::map<std::string, std::string>& given) {
    settings = given;
    folder = Get("save");
    if (folder.empty()) {
        const char* home = getenv("HOME");
        folder = std::string(home ? home : ".") + "/.local/share/officer-tavik";
    }
    std::filesystem::create_directories(folder);
    preferences.Open(folder + "/preferences");
    std::string date = Get("date");
    if (date.empty()) {
        clocks.milliseconds = int64_t(time(nullptr)) * 1000;
        return;
    }
    tm parts{};
    if (!strptime(date.c_str(), date.size() > 10 ? "%Y-%m-%d %H:%M" : "%Y-%m-%d", &parts)) throw ArgumentException("no date: " + date);
    if (date.size() <= 10) parts.tm_hour = 10;
    parts.tm_isdst = -1;
    clocks.milliseconds = int64_t(mktime(&parts)) * 1000;
}

std::string Session::Get(const std::string& key, const std::string& otherwise) const {
    auto known = settings.find(key);
    return known == settings.end() ? otherwise : known->second;
}

std::string Session::Preference(const std::string& key) const { return preferences.AsText(key); }
void Session::SetPreference(const std::string& key, const std::string& value) { preferences.SetFromText(key, value); }

}  // namespace engine
