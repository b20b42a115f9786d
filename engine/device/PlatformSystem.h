#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "base/Type.h"

namespace engine {

constexpr const char* MessageObject = "NativePluginEventHandler";    // name of the object that receives the plug-in's messages

// Stands in for the company's plug-in on the phone, as far as this game uses it. It stores texts and files, and asks before
// the game quits. It shows no ads, opens no other apps and sends no reports.
class PlatformSystem {
public:
    PlatformSystem();

    // Answers a request, "path?JSON", with {"Status": 1, "Message": "", "Data": JSON as text}; Status is 0 if it fails. The
    // requests are defined in PlatformRequests.cpp. Tests may replace them here, plays in phone.answers.
    std::string openProtocol(std::string request);
    using Request = std::function<Data(const Data& given)>;    // throws when it fails
    std::map<std::string, Request> requests;

    std::string getStringForKey(std::string key) { return switches[key]; }
    std::map<std::string, std::string> switches;    // the company's switches for features of the game, by name; "0": off

    void startSplash();
    void showExitGameDialog();
    void showVerify(int type, std::string place);    // asks for a product like 6 × 7, so that only adults continue
    void showAppStore(std::string id);

    // Files by their path within a folder: the private one (FilesDir), the memory card (SdcardDir), or the package (Assets).
    bool checkFileInFilesDir(std::string path);
    std::vector<uint8_t> readFromFilesDir(std::string path);
    void writeToFilesDir(std::string path, std::vector<uint8_t> bytes);
    bool checkFileInSdcardDir(std::string path);
    std::vector<uint8_t> readFromSdcardDir(std::string path);
    std::vector<uint8_t> readFromAssets(std::string path);    // empty if not found

    static void Describe(Type<PlatformSystem>& type);

private:
    void Save() const;
    Data stores;    // the saved values of KeyChain and SharedPreferences
};

// Registers the plug-in's classes, so that the game finds them. StartEngine does this; tests call it for a fresh plug-in.
PlatformSystem& ProvidePlatformSystem();

}  // namespace engine
