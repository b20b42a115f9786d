#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "base/Type.h"

namespace engine {

// The phone that the game believes to run on: an Android phone with the maker's plug-in on it. Plays and tests change any
// answer. The size and density of its display stand in engine::screen, its date in engine::clocks.
class Phone {
public:
    enum class Player { Android, IOS, Other } player = Player::Android;
    bool inEditor = false;               // runs inside the maker's editor, not on a device
    bool debugBuild = false;
    bool hasPlugin = true;
    int apiLevel = 30;

    std::string package = "com.quillo.police";
    Data metaData = Data::Map{{"UMENG_CHANNEL", "A018"}};    // what the package says about itself

    std::string language = "zh";         // its code; "zht" is Chinese in traditional characters
    std::string LanguageName() const;    // "ChineseSimplified", "Arabic", ...; "Unknown" for a code that no phone has

    enum class Network { None, Carrier, Local } network = Network::Local;

    std::map<std::string, int> apps{{package, 1}};     // installed ones, with their versions
    // In a browser, a store or another application, by its scheme. There is none here: it says so, and the call is noted.
    void OpenAddress(const std::string& address);

    std::vector<std::string> refused;                  // permissions that nobody has given: "android.permission.CAMERA"
    bool Allows(const std::string& permission) const;
    // Asks whoever holds the phone for those that are refused, one after the other. Tells at last whether all are given.
    void AskFor(std::vector<std::string> permissions, std::function<void(bool all)> answer = nullptr);
    std::map<std::string, Data> answers;               // to methods and requests by name, in place of the plug-in's own

    // "Asia/Shanghai", "CST-8"; "" for that of this machine. Local times everywhere follow it.
    void SetTimeZone(const std::string& zone);

    // Everything that stays from one start to the next lies in this folder.
    void SetFolder(const std::string& folder);
    std::string DataFolder() const { return folder + "/data"; }      // the game's own, to write to
    std::string FilesFolder() const { return folder + "/files"; }    // private: reached through the plug-in alone
    std::string AssetsFolder() const;                                // what came with the package, to read only

    static void Describe(Type<Phone>& type);           // what plays may set

private:
    std::string folder = ".";
};

extern Phone phone;

}  // namespace engine
