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

    // What its plug-in answers to methods and requests by name, in place of what it would say by itself.
    std::map<std::string, Data> answers;

    // Other applications: those that are installed, with their versions. An address would open in one of them, by its
    // scheme; there is none for it here: the phone says so, and notes the call.
    std::map<std::string, int> apps{{package, 1}};
    void OpenAddress(const std::string& address);

    // Permissions that nobody has given yet, "android.permission.CAMERA". Whoever holds the phone is asked for them one after
    // the other; the answer tells whether all are given now.
    std::vector<std::string> refused;
    bool Allows(const std::string& permission) const;
    void AskFor(std::vector<std::string> permissions, std::function<void(bool all)> answer = nullptr);

    // "Asia/Shanghai", "CST-8"; "" for that of this machine. Local times everywhere follow it.
    void SetTimeZone(const std::string& zone);

    // Everything that stays from one start to the next lies in this folder.
    void SetFolder(const std::string& folder);
    std::string DataFolder() const { return folder + "/data"; }      // the game's own, to write to
    std::string FilesFolder() const { return folder + "/files"; }    // private: reached through the plug-in alone
    std::string AssetsFolder() const;                                // what came with the package, to read only

    static void Describe(Type<Phone>& type);                         // what plays may set

private:
    std::string folder = ".";
};

extern Phone phone;

}  // namespace engine
