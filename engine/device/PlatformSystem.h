#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "base/Type.h"

namespace engine {

constexpr const char* MessageObject = "NativePluginEventHandler";    // to whom the plug-in speaks

// The maker's plug-in on the phone, as far as this game speaks to it: keeps texts and files for it, asks a parent before
// it leaves, and has neither advertisements to show, nor other apps, nor anyone to report to.
class PlatformSystem {
public:
    PlatformSystem();

    // Requests by path, with a JSON reply: {"Status": 1, "Message": "", "Data": JSON as text}. What the phone does for each
    // stands in PlatformRequests.cpp; tests may put others here, and plays answers into phone.answers.
    std::string openProtocol(std::string request);
    using Request = std::function<Data(const Data& given)>;    // throws when it fails
    std::map<std::string, Request> requests;

    std::string getStringForKey(std::string key) { return switches[key]; }
    std::map<std::string, std::string> switches;    // a product switch is off when it says "0"

    void startSplash();
    void showExitGameDialog();
    void showVerify(int type, std::string place);    // a sum that a small child cannot do
    void showAppStore(std::string id);

    // Files by a path within their folder: the application's private one, the memory card, the package.
    bool checkFileInFilesDir(std::string path);
    std::vector<uint8_t> readFromFilesDir(std::string path);
    void writeToFilesDir(std::string path, std::vector<uint8_t> bytes);
    bool checkFileInSdcardDir(std::string path);
    std::vector<uint8_t> readFromSdcardDir(std::string path);
    std::vector<uint8_t> readFromAssets(std::string path);    // empty when there is none

    static void Describe(Type<PlatformSystem>& type);

private:
    void Save() const;
    Data stores;    // keyChain and sharedPreferences: what was asked to be kept
};

// Puts the plug-in's classes where the game looks for them, as at the phone's start.
PlatformSystem& ProvidePlatformSystem();

}  // namespace engine
