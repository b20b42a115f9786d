#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "base/Type.h"

namespace engine {

constexpr const char* MessageObject = "NativePluginEventHandler";    // name of the object that receives the plug-in's messages

// Replaces the company's Android plug-in. It stores texts and files, and asks before the game quits. It shows no ads, opens no
// other apps and sends no reports.
class PlatformSystem {
public:
    PlatformSystem();

    // Answers a request, "path?JSON", with {"Status": 1, "Message": "", "Data": JSON as text}. Status is 0 if it fails. The
    // constructor fills `requests` with a function for each path, see PlatformRequests.cpp.
    std::string openProtocol(std::string request);
    using Request = std::function<Data(const Data& given)>;    // throws when it fails
    std::map<std::string, Request> requests;

    std::string getStringForKey(std::string key) { return switches[key]; }
    std::map<std::string, std::string> switches;    // by feature, such as "banner"; the value "0" switches the feature off

    void startSplash();                   // shows nothing: sends END_SPLASH to MessageObject at once
    void showExitGameDialog();
    // Asks for the result of 6 × 7 or similar, so that only adults continue. Then sends the message VERIFY_CALLBACK to
    // MessageObject, with the text "1" if the answer is right, else "0". Ignores `type` and `place`.
    void showVerify(int type, std::string place);
    void showAppStore(std::string id);    // only shows a message that the phone has no app store

    // Paths are relative to one of three folders: private files (FilesDir), memory card (SdcardDir), package (Assets). Reading
    // a missing file throws IOException, except for readFromAssets.
    bool checkFileInFilesDir(std::string path);
    std::vector<uint8_t> readFromFilesDir(std::string path);
    void writeToFilesDir(std::string path, std::vector<uint8_t> bytes);
    bool checkFileInSdcardDir(std::string path);
    std::vector<uint8_t> readFromSdcardDir(std::string path);
    std::vector<uint8_t> readFromAssets(std::string path);    // empty if not found

    static void Describe(Type<PlatformSystem>& type);

private:
    void Save() const;
    Data stores;    // the game's saved values, in two groups: "KeyChain" and "SharedPreferences"
};

// Creates the plug-in and registers its classes, so that the game finds them. StartEngine calls this. Tests call it again to
// get a new plug-in.
PlatformSystem& ProvidePlatformSystem();

}  // namespace engine
