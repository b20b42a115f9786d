#include "device/PlatformSystem.h"

#include <fmt/format.h>

#include <algorithm>
#include <filesystem>

#include "base/Error.h"
#include "base/Files.h"
#include "base/Log.h"
#include "data/Json.h"
#include "device/NativePanel.h"
#include "device/Phone.h"
#include "device/Plugin.h"
#include "world/World.h"

namespace engine {
namespace {

constexpr const char* MessageObject = "NativePluginEventHandler";

// A path that the game gives stays within its folder.
std::string Within(const std::string& folder, const std::string& path) {
    std::string file = FileWithin(folder, path);
    if (file.empty()) throw IOException("no file of the application: " + path);
    return file;
}

std::vector<uint8_t> Bytes(const std::string& file) {
    std::string bytes = ReadFile(file);
    return {bytes.begin(), bytes.end()};
}

struct ExitQuestion {
    const char *language, *text, *yes, *no;
};
constexpr ExitQuestion ExitQuestions[] = {
    {"en", "Leave the game?", "Leave", "Play on"},       {"zh", "要退出游戏吗？", "退出", "继续玩"},
    {"zht", "要退出遊戲嗎？", "退出", "繼續玩"},         {"fr", "Quitter le jeu ?", "Quitter", "Continuer"},
    {"es", "¿Salir del juego?", "Salir", "Seguir"},      {"pt", "Sair do jogo?", "Sair", "Continuar"},
    {"ar", "هل تريد الخروج من اللعبة؟", "خروج", "متابعة"}, {"ko", "게임을 나갈까요?", "나가기", "계속하기"},
    {"id", "Keluar dari permainan?", "Keluar", "Lanjut"}};

}  // namespace

PlatformSystem::PlatformSystem() {
    try {
        stores = ParseJson(ReadFile(phone.FilesFolder() + "/.native"));
    } catch (const std::exception&) {
        stores = Data::Map{};    // the first start
    }
}

void PlatformSystem::Save() const {
    if (!WriteFile(phone.FilesFolder() + "/.native", WriteJson(stores))) throw IOException("the phone's store is full");
}

Data PlatformSystem::Answer(const std::string& path, const Data& parameters, bool& known) {
    const std::string& key = parameters["key"].Text();
    for (const char* store : {"KeyChain", "SharedPreferences"}) {
        if (path == std::string("base/get") + store) return stores[store][key];
        if (path == std::string("base/set") + store) return stores.Set(store, stores[store]).Set(key, parameters["value"]), Save(), Data();
    }
    if (path == "base/deleteKeyChain") return stores.Set("KeyChain", stores["KeyChain"]).Remove(key), Save(), Data();
    if (path == "base/getLanguage") return phone.language;
    if (path == "base/exit" || path == "base/exitGameForPavilo") return world.Quit(), Data();
    if (path == "util/getSDAvailableSizeByte") return int64_t(std::filesystem::space(phone.FilesFolder()).available);
    static const char* silent[] = {"business/addWelcomeUI", "business/removeWelcomeUI", "business/showParentCenter",
                                   "analysis/caughtu3dError"};
    known = std::ranges::find(silent, path) != std::end(silent);
    return {};
}

std::string PlatformSystem::openProtocol(std::string request) {
    size_t question = request.find('?'), begin = request.find("://");
    begin = begin == std::string::npos || begin > question ? 0 : begin + 3;
    std::string path = request.substr(begin, question - begin);
    plugin.Note(path);
    bool known = true;
    Data reply = Data::Map{{"Status", 0}, {"Message", ""}, {"Data", ""}};
    try {
        Data data = Answer(path, question == std::string::npos ? Data() : ParseJson(request.substr(question + 1)), known);
        reply.Set("Status", known ? 1 : 0);
        if (!data.IsNull()) reply.Set("Data", WriteJson(data));
    } catch (const std::exception& exception) {
        reply.Set("Message", exception.what());
    }
    return WriteJson(reply);
}

// The first scene shows the badge itself: its splash is over as soon as it has begun.
void PlatformSystem::startSplash() { plugin.Send(MessageObject, "END_SPLASH"); }

void PlatformSystem::showToast(std::string text) { NativePanel::Toast(text); }

void PlatformSystem::showExitGameDialog() {
    const ExitQuestion* question = ExitQuestions;
    for (const ExitQuestion& known : ExitQuestions)
        if (phone.language == known.language) question = &known;
    NativePanel::Ask(question->text, question->yes, question->no, [](bool leave) {
        if (leave) world.Quit();
    });
}

bool PlatformSystem::checkFileInFilesDir(std::string path) { return std::filesystem::exists(Within(phone.FilesFolder(), path)); }
std::vector<uint8_t> PlatformSystem::readFromFilesDir(std::string path) { return Bytes(Within(phone.FilesFolder(), path)); }
void PlatformSystem::writeToFilesDir(std::string path, std::vector<uint8_t> bytes) {
    if (!WriteFile(Within(phone.FilesFolder(), path), std::string(bytes.begin(), bytes.end()))) throw IOException("cannot write " + path);
}
std::vector<uint8_t> PlatformSystem::readFromAssets(std::string path) { return Bytes(Within(phone.AssetsFolder(), path)); }

void PlatformSystem::Describe(Type<PlatformSystem>& type) {
    using T = std::string;
    type.Method<&PlatformSystem::openProtocol>("openProtocol");
    type.Method<&PlatformSystem::startSplash>("startSplash");
    type.Method<&PlatformSystem::showToast>("showToast");
    type.Method<&PlatformSystem::showExitGameDialog>("showExitGameDialog");
    type.Method<&PlatformSystem::checkFileInFilesDir>("checkFileInFilesDir");
    type.Method<&PlatformSystem::readFromFilesDir>("readFromFilesDir");
    type.Method<&PlatformSystem::writeToFilesDir>("writeToFilesDir");
    type.Method<&PlatformSystem::readFromAssets>("readFromAssets");
    type.Method<+[] { return phone.language; }>("getLanguage");
    type.Method<+[] { return T("4"); }>("getAppAge");

    // Screens of its own that it would show now: it has none.
    type.Method<+[] {}>("intoGame");
    type.Method<+[] {}>("initHomePage");
    type.Method<+[] {}>("goBackToHomePage");
    type.Method<+[] {}>("showNative");
    type.Method<+[](int) {}>("addAd");
    type.Method<+[] {}>("removeAd");
    type.Method<+[](T) { return T(); }>("getADData");

    type.Method<+[](T) {}>("requestAdList");
    type.Method<+[](T, T, T, T, T) {}>("playVideoList");
    type.Method<+[](T, int) {}>("openWebNavigator");
    type.Method<+[](T, T, int) {}>("writeShowTime");
    type.Method<+[] {}>("joinQQGroup");
    for (const char* video : {"playLocalVideo", "playBoxMovie"}) type.Method<+[](T) {}>(video);

    // The phone's memory card and other apps.
    type.Method<+[](T) { return false; }>("existsApk");
    type.Method<+[] { return true; }>("getSDCardPermission");
    type.Method<+[] { return phone.DataFolder(); }>("getSDCardPath");
    type.Method<+[] {
        return fmt::format("{:.2f} GB", double(std::filesystem::space(phone.FilesFolder()).capacity) / (1 << 30));
    }>("getSDTotalSize");

    // Reports end here.
    type.Method<+[](T) {}>("sendEventUMeng");
    type.Method<+[](T, T, bool) {}>("sendEventUMeng");
    type.Method<+[](T, std::map<T, T>, int) {}>("sendEventUMeng");
    type.Method<+[](T, T, T, bool) {}>("sendEventWithMap");
    type.Method<+[](T, T) {}>("sendEventUMengWithJson");
    type.Method<+[](T, T, T) {}>("onEventBegin");
    type.Method<+[](T, T, T) {}>("onEventEnd");
    type.Method<+[](T, T, int) {}>("sendDurationUMeng");
    type.Method<+[](T) {}>("beginPage");
    type.Method<+[](T) {}>("endPage");
    type.Method<+[](float, float, int) {}>("ugPay");
    type.Method<+[](T, int, float) {}>("ugBuy");
    type.Method<+[](T, int, float) {}>("ugUse");
    for (const char* name : {"ugStartLevel", "ugFinishLevel", "ugFailLevel", "recordEvent", "startEvent", "endEvent", "viewActivating"})
        type.Method<+[](T) {}>(name);
    for (const char* name : {"recordEvent", "startTrack", "startTrackMap", "startEvent", "viewActivating"}) type.Method<+[](T, T) {}>(name);
    for (const char* name : {"recordEvent", "startTrack", "startTrackMap", "startEvent"}) type.Method<+[](T, T, T) {}>(name);
    type.Method<+[](T, T, T, T) {}>("recordEvent");
    type.Method<+[](int) {}>("ugSetPlayerLevel");
    type.Method<+[](float, int) {}>("ugBonus");
    type.Method<+[](T, int, float, int) {}>("ugBonus");
}

namespace {

// What the plug-in knows of other apps: there are none.
struct PluginSystem {
    static void Describe(Type<PluginSystem>& type) {
        using T = std::string;
        type.Method<+[](T) { return false; }>("isAppInstalled");
        type.Method<+[](T) {}>("launchApp");
        type.Method<+[](T) {}>("uninstallApp");
        type.Method<+[](T text, int) { NativePanel::Toast(text); }>("makeText");
    }
};

}  // namespace

void ProvidePlatformSystem() {
    plugin.Provide("com.vordex.quillo.plugins.PluginSystem", std::make_shared<PluginSystem>());
    plugin.Provide("com.quillo.qlmodule.system.jni.PlatformSystem", std::make_shared<PlatformSystem>(),
                   {"openProtocol", "writeToFilesDir"});
    // Messages wait for the next frame, which is the one after the return: the game goes silent and sounds again in it.
    static Thing side;
    world.onPause.Add(&side, [](bool paused) {
        plugin.Send(MessageObject, paused ? "pause" : "resume");
        plugin.Send("BgMusicControl", "OnNativePause", paused);
    });
}

}  // namespace engine
