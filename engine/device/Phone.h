#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "base/Type.h"

namespace engine {

// The simulated phone that the game runs on: an Android phone with the company's plug-in (see PlatformSystem). Tests may change
// all values. For the display's size see engine::screen, for the date engine::clocks.
class Phone {
public:
    enum class Player { Android, IOS, Other } player = Player::Android;    // the operating system that the game detects
    bool inEditor = false;               // true: runs in a development editor, not on a device
    bool debugBuild = false;             // true: the game is a build for developers
    bool hasPlugin = true;               // false: the company's plug-in is missing
    int apiLevel = 30;                   // Android API level

    std::string package = "com.quillo.police";
    Data metaData = Data::Map{{"UMENG_CHANNEL", "A018"}};    // the package's metadata, by name

    std::string language = "zh";         // language code; "zht" is traditional Chinese
    std::string LanguageName() const;    // "ChineseSimplified", "Arabic", ...; "Unknown" for other codes

    enum class Network { None, Carrier, Local } network = Network::Local;    // Carrier: mobile data; Local: Wi-Fi

    // For tests: results that replace those of the plug-in, by name of the method or request.
    std::map<std::string, Data> answers;

    std::map<std::string, int> apps{{package, 1}};    // installed apps: package names and versions
    // Shows a message that no app can open this address (URL): the simulated phone has neither a browser nor a store. Tests
    // find the address in plugin.calls.
    void OpenAddress(const std::string& address);

    std::vector<std::string> refused;    // permissions that are not granted, such as "android.permission.CAMERA"
    bool Allows(const std::string& permission) const;
    // Opens a dialog for each permission that is not granted, until the user refuses one. Then calls `answer`: true if all
    // `permissions` are granted.
    void AskFor(std::vector<std::string> permissions, std::function<void(bool all)> answer = nullptr);

    // Sets the time zone of all local times, for example "Asia/Shanghai" or "CST-8"; "" for that of the computer.
    void SetTimeZone(const std::string& zone);

    // Sets the folder for all saved data and opens the preferences in it.
    void SetFolder(const std::string& folder);
    std::string DataFolder() const { return folder + "/data"; }      // the game's own files
    std::string FilesFolder() const { return folder + "/files"; }    // private; only the plug-in reads and writes here
    std::string AssetsFolder() const;                                // files from the package, read-only

    static void Describe(Type<Phone>& type);

private:
    std::string folder = ".";
};

extern Phone phone;

}  // namespace engine
