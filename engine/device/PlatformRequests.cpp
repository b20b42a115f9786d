#include <filesystem>

#include "base/Error.h"
#include "base/Files.h"
#include "data/Json.h"
#include "device/NativePanel.h"
#include "device/Phone.h"
#include "device/PhoneWords.h"
#include "device/PlatformSystem.h"
#include "device/Plugin.h"
#include "device/SpeechService.h"
#include "world/World.h"

namespace engine {
namespace {

constexpr const char* StoresFile = "/.native";

PlatformSystem::Request Says(Data answer) {
    return [answer](const Data&) { return answer; };
}
Data TellNoApp(const Data&) { return NativePanel::Toast(PhoneWords().noApp), Data(); }
Data Quit(const Data&) { return world.Quit(), Data(); }

}  // namespace

// All requests. Null means success without data.
PlatformSystem::PlatformSystem() {
    const Request done = Says({}), no = Says(false);
    try {
        stores = ParseJson(ReadFile(phone.FilesFolder() + StoresFile));
    } catch (const std::exception&) {
        stores = Data::Map{};    // the first start
    }

    // Saved values, and information for the game
    for (std::string store : {"KeyChain", "SharedPreferences"}) {
        requests["base/get" + store] = [this, store](const Data& given) { return stores[store][given["key"].Text()]; };
        requests["base/set" + store] = [this, store](const Data& given) {
            stores.Set(store, stores[store]).Set(given["key"].Text(), given["value"]);
            return Save(), Data();
        };
    }
    requests["base/deleteKeyChain"] = [this](const Data& given) {
        stores.Set("KeyChain", stores["KeyChain"]).Remove(given["key"].Text());
        return Save(), Data();
    };
    requests["base/getStringForKey"] = [this](const Data& given) { return getStringForKey(given["key"].Text()); };
    requests["base/getMetaData"] = [](const Data& given) { return phone.metaData[given["key"].Text()]; };
    requests["base/getLanguage"] = [](const Data&) { return phone.language; };
    requests["base/exit"] = requests["base/exitGameForPavilo"] = Quit;
    requests["util/getSDAvailableSizeByte"] = [](const Data&) {
        return int64_t(std::filesystem::space(phone.DataFolder()).available);
    };
    requests["analysis/caughtu3dError"] = done;

    // The parents' account: nobody is logged in
    requests["account/isLogin"] = no;
    requests["account/getUserInfo"] = done;
    requests["account/getHeaderInfo"] = done;
    requests["business/showParentCenter"] = done;

    // Buttons around the title, and videos with a reward: there are none, so no reward is given
    requests["business/addWelcomeUI"] = requests["business/removeWelcomeUI"] = done;
    requests["business/isInspireOpen"] = requests["business/isPlayInspireVideo"] = no;
    requests["business/allowInspireVideo"] = requests["business/rejectedInspireVideo"] = done;
    requests["business/showInspireVideo"] = [](const Data&) {
        plugin.Send(MessageObject, "REWARD_INCENTIVE_VIDEO_BACK", "0");
        plugin.Send(MessageObject, "REWARD_CALLBACK_CLOSE_NAME");
        return Data();
    };

    // Other applications
    requests["apk/isAppInstalled"] = [](const Data& given) {
        Data installed = Data::Map{};
        for (const Data& app : given["appKeys"].Items()) installed.Set(app.Text(), phone.apps.contains(app.Text()));
        return installed;
    };
    requests["apk/getApkVersionCode"] = [](const Data& given) {
        auto app = phone.apps.find(given["appKey"].Text());
        return app == phone.apps.end() ? 0 : app->second;
    };
    for (const char* opens : {"apk/openMarketOrTip", "apk/openOtherMarket", "apk/openLink", "pavilo/launchAppWithParams"})
        requests[opens] = TellNoApp;
    requests["pavilo/getLaunchAppParams"] = done;

    requests["business/getSoundPath"] = requests["file/assetsPathFiles"] = done;    // voices of other languages
    AddSpeechService(requests);
}

void PlatformSystem::Save() const {
    if (!WriteFile(phone.FilesFolder() + StoresFile, WriteJson(stores))) throw IOException("the phone's store is full");
}

std::string PlatformSystem::openProtocol(std::string text) {
    size_t question = text.find('?'), begin = text.find("://");
    begin = begin == std::string::npos || begin > question ? 0 : begin + 3;
    std::string path = text.substr(begin, question - begin);
    Data reply = Data::Map{{"Status", 0}, {"Message", ""}, {"Data", ""}};
    try {
        Data given = question == std::string::npos ? Data() : ParseJson(text.substr(question + 1));
        const std::string& app = given["appKey"].Text();
        plugin.Note(app.empty() ? path : path + " " + app);    // all other arguments may be private
        auto set = phone.answers.find(path);
        auto request = requests.find(path);
        if (set == phone.answers.end() && request == requests.end()) throw ArgumentException("there is no request " + path);
        Data data = set == phone.answers.end() ? request->second(given) : set->second;
        reply.Set("Status", 1);
        if (!data.IsNull()) reply.Set("Data", WriteJson(data));
    } catch (const std::exception& exception) {
        reply.Set("Message", exception.what());
    }
    return WriteJson(reply);
}

}  // namespace engine
