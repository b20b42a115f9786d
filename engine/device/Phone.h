#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "base/Type.h"

namespace engine {

// The simulated phone that the game runs on: an Android phone with the company's plug-in (see PlatformSystem). Plays (scripted
// tests) and unit tests may change all values. The size and density of its display are in engine::screen, its date in
// engine::clocks.
class Phone {
public:
    enum class Player { Android, IOS, Other } player = Player::Android;
    bool inEditor = false;               // true: runs in a development editor, not on a device
    bool debugBuild = false;             // the game is a version for developers
    bool hasPlugin = true;               // false: the company's plug-in is missing
    int apiLevel = 30;                   // version of Android's interface

    std::string package = "com.quillo.police";
    Data metaData = Data::Map{{"UMENG_CHANNEL", "A018"}};    // the package's metadata, by name

    std::string language = "zh";         // language code; "zht" is traditional Chinese
    std::string LanguageName() const;    // "ChineseSimplified", "Arabic", ...; "Unknown" for other codes

    enum class Network { None, Carrier, Local } network = Network::Local;    // Carrier: mobile data; Local: Wi-Fi

    // Results that the plug-in returns instead of its own, by the name of the method or request.
    std::map<std::string, Data> answers;

    // Installed apps with their versions. None of them opens addresses: OpenAddress shows a message and adds the call to
    // plugin.calls.
    std::map<std::string, int> apps{{package, 1}};
    void OpenAddress(const std::string& address);

    // Permissions that are not granted, such as "android.permission.CAMERA". AskFor opens a dialog for each of them, one after
    // the other, and then calls `answer` with true if all are granted.
    std::vector<std::string> refused;
    bool Allows(const std::string& permission) const;
    void AskFor(std::vector<std::string> permissions, std::function<void(bool all)> answer = nullptr);

    // Sets the time zone of all local times, for example "Asia/Shanghai" or "CST-8"; "" for that of the computer.
    void SetTimeZone(const std::string& zone);

    // The folder of all saved data. Opens the preferences there.
    void SetFolder(const std::string& folder);
    std::string DataFolder() const { return folder + "/data"; }      // the game's own files
    std::string FilesFolder() const { return folder + "/files"; }    // private; only the plug-in reads and writes here
    std::string AssetsFolder() const;                                // files from the package, read-only

    static void Describe(Type<Phone>& type);                         // the fields that plays may set

private:
    std::string folder = ".";
};

extern Phone phone;

}  // namespace engine
