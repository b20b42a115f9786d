#pragma once

#include <map>
#include <string>
#include <vector>

#include "base/Type.h"

namespace engine {

// The maker's plug-in on the phone, as far as this game speaks to it: keeps texts and files for it, asks a parent before
// it leaves, and has neither advertisements to show nor anyone to report to.
class PlatformSystem {
public:
    PlatformSystem();

    // Requests by path, with a JSON reply: {"Status": 1, "Message": "", "Data": JSON as text}.
    std::string openProtocol(std::string request);

    void startSplash();
    void showToast(std::string text);
    void showExitGameDialog();

    // Files in the application's private folder, by a path within it.
    bool checkFileInFilesDir(std::string path);
    std::vector<uint8_t> readFromFilesDir(std::string path);
    void writeToFilesDir(std::string path, std::vector<uint8_t> bytes);
    std::vector<uint8_t> readFromAssets(std::string path);

    std::map<std::string, std::string> switches;    // a product switch is off when it says "0"

    static void Describe(Type<PlatformSystem>& type);

private:
    Data Answer(const std::string& path, const Data& parameters, bool& known);
    void Save() const;
    Data stores;    // keyChain and sharedPreferences: what was asked to be kept
};

// Puts the plug-in's classes where the game looks for them.
void ProvidePlatformSystem();

}  // namespace engine
