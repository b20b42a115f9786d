#pragma once

#include "core/TimerSystem.h"
#include "server/QLServerDataExchange.h"
#include "shell/BackKey.h"
#include "view/Texture.h"

namespace quillo {

// An app that the maker's server recommends to whoever leaves.
struct PaviloEscapeData {
    std::string image;                       // the address of its picture
    std::string vertical_image;
    std::string open_url;                    // a page about it; "" when it has none
    std::string logo, app_name;
    std::string app_key, app_a005_key, oppo_app_key;    // two stores know it by names of their own
    std::string AppKey() const;

    // Nothing when it is no such record. What it names must lie in the web.
    static std::optional<PaviloEscapeData> Read(const QLJsonObject& json);
    static void Describe(Type<PaviloEscapeData>& type);
};

// The back key opens and closes the exit window. What that recommends is asked for at every start, and kept for the next
// one; record and picture always go together.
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

    std::shared_ptr<QLServerDataExchange> sde;          // the request that is on its way
    PaviloEscapeData escapeData;
    std::shared_ptr<Texture> escapeImage;               // missing: there is nothing to recommend
    std::string refused;                                // an address whose picture is none, or too large
    TimerSystem::Timer checking;                        // asks again until there is something
};

// In a title scene: while it is there, the back key opens the exit window, in packages that run beside the maker's host app.
class PaviloEscapeOnTitle : public Component {
public:
    void OnEnabled() override { Choose(true); }
    void OnDisabled() override { Choose(false); }
    static void Describe(Type<PaviloEscapeOnTitle>&) {}

private:
    void Choose(bool window);
    inline static Ref<PaviloEscape> escape;
};

// The plain way, for other languages: a second press within two seconds leaves, in every scene.
class PaviloEscapeNotZh : public QuibEscapeInternationalModuleBase {
public:
    static void Describe(Type<PaviloEscapeNotZh>& type) { type.Base<QuibEscapeInternationalModuleBase>(); }

protected:
    void OnEscapeClick() override { PressToLeave(); }
    void OnEscape(const std::string&) override {}
};

}  // namespace quillo
