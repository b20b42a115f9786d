/*
 * Gets an app to recommend from the server, stores it for the next start and offers it in the exit
 * window. OnCreated asks the server and loads what the last start stored. An answer passes through
 * HandleEscapeData and SaveEscapeImage to Commit, which replaces the app in memory and on disk, or
 * to Refuse. The app's record lies in AppSettings and its picture in a file, and the two must
 * belong together. PaviloEscapeOnTitle switches the back key between this component and the usual
 * escape module.
 */
#include "exit/PaviloEscape.h"

#include "base/Files.h"
#include "base/Text.h"
#include "bridge/OpenProtocol.h"
#include "bridge/Switches.h"
#include "core/AppSettings.h"
#include "core/PathUtil.h"
#include "core/QLJson.h"
#include "device/Phone.h"
#include "exit/PaviloEscapeWindow.h"
#include "shell/QLInitScene.h"
#include "shell/Welcome.h"

namespace quillo {
namespace {

// 4 << 20 is 4194304; a larger picture is refused in SaveEscapeImage.
constexpr size_t LargestImage = 4 << 20;    // bytes

bool IsWebAddress(const std::string& address) {
    std::string lower = Lower(address);
    return lower.starts_with("https://") || lower.starts_with("http://");
}

}  // namespace

void PaviloEscapeData::Describe(Type<PaviloEscapeData>& type) {
    type.Field("image", &PaviloEscapeData::image);
    type.Field("vertical_image", &PaviloEscapeData::vertical_image);
    type.Field("open_url", &PaviloEscapeData::open_url);
    type.Field("logo", &PaviloEscapeData::logo);
    type.Field("app_name", &PaviloEscapeData::app_name);
    type.Field("app_key", &PaviloEscapeData::app_key);
    type.Field("app_a005_key", &PaviloEscapeData::app_a005_key);
    type.Field("oppo_app_key", &PaviloEscapeData::oppo_app_key);
}

std::optional<PaviloEscapeData> PaviloEscapeData::Read(const QLJsonObject& json) {
    if (!json.IsDictionary()) return {};
    auto data = json.To<PaviloEscapeData>();
    // Without a picture there is nothing to recommend, but a bad open_url is only cleared, as
    // OpenApp uses it just as its last resort.
    if (!IsWebAddress(data.image)) return {};
    if (!IsWebAddress(data.open_url)) data.open_url.clear();
    return data;
}

// A store's own identifier counts only if it is filled in: in A005 with an empty app_a005_key, the
// result is app_key.
std::string PaviloEscapeData::AppKey() const {
    QuibChannel channel = BasicEntryInternalExt::Channel();
    if (channel == QuibChannel::A016 && !oppo_app_key.empty()) return oppo_app_key;
    if (channel == QuibChannel::A005 && !app_a005_key.empty()) return app_a005_key;
    return app_key;
}

std::string PaviloEscape::EscapeImagePath() {
    return PathUtil::Build(phone.DataFolder(), "ql-product/pavilo-escape-image.png");
}

void PaviloEscape::Describe(Type<PaviloEscape>& type) {
    type.Base<QuibEscapeModuleBase>();
    type.Field("escapeImage", &PaviloEscape::escapeImage);
}

void PaviloEscape::OnCreated() {
    // If either test fails, nothing is fetched or loaded; escapeImage stays null and the window
    // only asks whether to leave.
    if (BasicEntryInternalExt::Channel() == QuibChannel::A000 || !SharedPreferences::GetShutdownState()) return;
    QLJsonObject manager = OpenProtocol::InvokeDirectly("base/getMetaData", Data::Map{{"key", "plugin_admanager"}});
    if (manager.AsString().empty()) return;
    Start(GetEscapeData());
    LoadStored();
    // With a stored picture, the single request above is enough; without one, it is repeated until
    // a picture arrives.
    if (!escapeImage) checking = TimerSystem::Interval(this, 30, [this](int) { TimerCheckData(); });
}

void PaviloEscape::LoadStored() {
    try {
        std::string stored = AppSettings::Current().GetString(APP_SETTINGS_KEY);
        auto data = PaviloEscapeData::Read(QLJson::Deserialize(stored));
        if (!data) return;
        // FromFile takes the contents of the file, not its path. If reading throws, escapeData is
        // still untouched.
        escapeImage = Texture::FromFile(ReadFile(EscapeImagePath()));
        escapeData = *data;
    } catch (const std::exception& exception) {    // then nothing is stored
        ULog::Exception(exception);
    }
}

// The timer ends itself at its first tick after a picture has arrived.
void PaviloEscape::TimerCheckData() {
    if (escapeImage) TimerSystem::RemoveTimer(checking);
    else Start(GetEscapeData());
}

Routine PaviloEscape::GetEscapeData() {
    // A repeated request replaces one that is still running, so that two answers don't compete.
    if (sde) sde->Abort();
    std::string body = QLJson::Serialize(Data(Data::Map{{"app_key", BasicEntry::Identifier()},
                                                        {"platform", QLServerDataExchange::GetPlatformNumber()},
                                                        {"lang", BasicEntryInternalExt::GetLanguage()}}));
    // The local copy keeps the request alive while it is awaited, because HandleEscapeData clears
    // sde.
    auto asked = sde = std::make_shared<QLServerDataExchange>(
        "api.php/v4/getCloseImage", body, [this](const std::vector<QLJsonObject>& list) { HandleEscapeData(list); });
    co_await *asked;
}

void PaviloEscape::HandleEscapeData(const std::vector<QLJsonObject>& list) {
    sde = nullptr;
    auto data = list.empty() ? std::nullopt : PaviloEscapeData::Read(list.front());
    // Only the first entry of the list counts. A refused address ends here, or each tick of the
    // timer would download the same picture again.
    if (data && data->image != refused) Start(SaveEscapeImage(*data));
}

// Takes data by value, because the routine can outlive the caller's local variable. Only a picture
// that is too large is refused for good; after another failure, such as a lost connection, its
// address may be tried again.
Routine PaviloEscape::SaveEscapeImage(PaviloEscapeData data) {
    auto failed = [this, data](WebRequest& www) { if (www.IsTooLarge()) Refuse(data); };
    co_await BetterWWW(data.image, [this, data](WebRequest& www) { Commit(data, www.Bytes()); }, failed, 30, LargestImage);
}

void PaviloEscape::Refuse(const PaviloEscapeData& data) {
    ULog::Error("no picture: " + data.image);
    // Kept in memory only and for one address, so the next start of the game tries it again.
    refused = data.image;
}

void PaviloEscape::Commit(const PaviloEscapeData& data, const std::string& image) {
    auto picture = Texture::FromFile(image);
    // Checked before anything changes: an unreadable picture leaves the previous app in memory and
    // on disk.
    if (!picture) return Refuse(data);
    escapeData = data;
    escapeImage = picture;
    // Deletes the record first: if the game is killed in between, no record is left that belongs to another picture.
    AppSettings::Current().DeleteKey(APP_SETTINGS_KEY);
    if (!WriteFile(EscapeImagePath(), image)) return ULog::Error("cannot write " + EscapeImagePath());
    // Written last, so that a record exists only when its picture was saved. If the file can't be
    // written, this session still shows the new app, but the next start finds no record.
    AppSettings::Current().SetValue(APP_SETTINGS_KEY, Any(QLJson::Serialize(data)));
    ULog::Info("File Saved to: " + EscapeImagePath());
}

void PaviloEscape::OnEscapeClick() {
    // A press during the fade-in also ends here, but CloseWindow ignores it.
    if (PaviloEscapeWindow::IsOpen()) return PaviloEscapeWindow::Close();
    PaviloEscapeWindow::Open();
    if (!PaviloEscapeWindow::IsOpen()) return;    // it is still closing
    Ref<PaviloEscapeWindow> window = PaviloEscapeWindow::Ins();
    if (escapeImage) window->SetInfo(escapeData, escapeImage);
    else window->ChangeToNoInfoMode();
}

// Keeps one of the two escape modules active and the other inactive. The PaviloEscape is made at
// the first title scene, under the global object, and later scenes only switch it on and off
// through the static reference.
void PaviloEscapeOnTitle::Choose(bool window) {
    Ref<QuibEscapeModuleBase> phones = QuibAndroidEscapeController::CurrentInstance();
    if (!VelmoCfgKeys::IsPavilo() || !phones) return;
    if (!escape && window) {
        escape = Object::Create("PaviloEscape", QLProductEntry::Ins().GlobalObj().Get())->Add<PaviloEscape>();
        escape->AddExtraEscapeWithInterupt(escape.Get(), [] {    // no window once the title phase is over
            // An open window makes this false, so that the back key can still close it.
            return !PaviloEscapeWindow::IsOpen() && !QLProductAppControl::Ins().WelcomeSceneStarted();
        });
    }
    if (escape) escape->IsActive = window;
    if (!window) PaviloEscapeWindow::LeaveTitle();
    phones->IsActive = !window;
}

}  // namespace quillo
