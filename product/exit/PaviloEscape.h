#pragma once

#include "core/TimerSystem.h"
#include "server/QLServerDataExchange.h"
#include "shell/BackKey.h"
#include "view/Texture.h"

namespace quillo {

// An app that the company's server recommends to a child who is about to leave the game.
struct PaviloEscapeData {
    std::string image;                       // web address of the app's picture
    std::string vertical_image;
    std::string open_url;                    // web address of a page about the app, or ""
    std::string logo, app_name;
    // The app has an identifier in each app store, such as "com.company.app": `oppo_app_key` in Oppo's store, `app_a005_key` in
    // the foreign store with the code A005, `app_key` in all others.
    std::string app_key, app_a005_key, oppo_app_key;
    std::string AppKey() const;              // identifier of the app in the store that this package was made for

    // Returns the app that `json` describes. Returns nothing if a field has the wrong type or `image` is no web address.
    static std::optional<PaviloEscapeData> Read(const QLJsonObject& json);
    static void Describe(Type<PaviloEscapeData>& type);
};

// Opens and closes the exit window when the back key is pressed. Each start of the game fetches a recommendation from the
// server and saves it with its picture, so that the next start can show it at once.
class PaviloEscape : public QuibEscapeModuleBase {
public:
    static constexpr const char* APP_SETTINGS_KEY = "PaviloEscape";
    static std::string EscapeImagePath();

    void OnCreated() override;
    static void Describe(Type<PaviloEscape>& type);

protected:
    void OnEscapeClick() override;

private:
    void LoadStored();
    void TimerCheckData();
    Routine GetEscapeData();
    void HandleEscapeData(const std::vector<QLJsonObject>& list);
    Routine SaveEscapeImage(PaviloEscapeData data);
    void Commit(const PaviloEscapeData& data, const std::string& image);
    void Refuse(const PaviloEscapeData& data);

    std::shared_ptr<QLServerDataExchange> sde;          // the running request
    PaviloEscapeData escapeData;
    std::shared_ptr<Texture> escapeImage;               // picture of the recommended app; null: nothing to recommend
    std::string refused;                                // address of an unreadable or too large picture: not fetched again
    TimerSystem::Timer checking;                        // repeats the request until a picture is there
};

// For title scenes: while this component is enabled, the back key opens the exit window. Works only in packages with the
// setting `pavilo`.
class PaviloEscapeOnTitle : public Component {
public:
    void OnEnabled() override { Choose(true); }
    void OnDisabled() override { Choose(false); }
    static void Describe(Type<PaviloEscapeOnTitle>&) {}

private:
    void Choose(bool window);
    inline static Ref<PaviloEscape> escape;
};

// For packages in other languages than Chinese: in every scene, a second press of the back key within two seconds leaves the
// game.
class PaviloEscapeNotZh : public QuibEscapeInternationalModuleBase {
public:
    static void Describe(Type<PaviloEscapeNotZh>& type) { type.Base<QuibEscapeInternationalModuleBase>(); }

protected:
    void OnEscapeClick() override { PressToLeave(); }
    void OnEscape(const std::string&) override {}
};

}  // namespace quillo
