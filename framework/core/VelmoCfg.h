#pragma once

#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "core/ReflectionUtil.h"

namespace quillo {

// An INI text with sections of keys and values, all case-sensitive.
class IniFile {
public:
    using Keys = std::vector<std::pair<std::string, std::string>>;    // in file order
    struct Section {
        std::string name;
        Keys keys;
    };

    static IniFile Parse(std::string_view text);    // throws FormatException if any line is invalid

    Keys global;                                    // keys before the first section
    std::vector<Section> sections;
    const Keys* Find(std::string_view section) const;
    void Set(const std::string& section, const std::string& key, const std::string& value);
};

// Loads the configuration's text. DefaultVelmoCfgLoader is used only if the program has no other subclass.
class IVelmoCfgLoader {
public:
    virtual ~IVelmoCfgLoader() = default;
    virtual std::optional<std::string> Load() = 0;    // null if unreadable
};

// Reads the text from the game's resources (see Resources.h).
class DefaultVelmoCfgLoader : public IVelmoCfgLoader {
public:
    std::optional<std::string> Load() override;
    static void Describe(Type<DefaultVelmoCfgLoader>& type);
};

// Reads the text from the application package. The game uses this loader.
class VelmoCfgLoaderInternal : public IVelmoCfgLoader {
public:
    std::optional<std::string> Load() override;
    static void Describe(Type<VelmoCfgLoaderInternal>& type);
};

// The configuration of this build: the package's file "velmo.cfg", read on first use.
class VelmoCfg {
public:
    static constexpr const char* BUILD_EXPORT_PATH = "velmo.cfg";

    // One section. Missing keys read as null, 0 and false; values of another type throw.
    class ConfClass {
    public:
        ConfClass(std::shared_ptr<const IniFile> ini, std::string sectionName)
            : ini(std::move(ini)), sectionName(std::move(sectionName)) {}
        std::optional<std::string> operator[](std::string_view key) const { return GetString(key); }
        std::optional<std::string> GetString(std::string_view key) const;
        int GetInt(std::string_view key) const;
        float GetFloat(std::string_view key) const;
        bool GetBool(std::string_view key) const;    // accepts "true" and "false" in any letter case
        bool Has(std::string_view key) const { return GetString(key).has_value(); }
        const IniFile::Keys* Raw() const { return ini ? ini->Find(sectionName) : nullptr; }

    private:
        std::shared_ptr<const IniFile> ini;
        std::string sectionName;
    };
    using AppClass = ConfClass;

    static VelmoCfg& Ins();
    static AppClass App() { return Ins().app; }
    static std::shared_ptr<const IniFile> RawFile() { return Ins().ini; }
    // Reads the file again. Tests set more keys with an INI text, which replaces the file's values. Sections returned earlier do
    // not change.
    static void Reload(const std::string& more = "");

private:
    explicit VelmoCfg(const std::string& more);
    std::shared_ptr<const IniFile> ini;
    AppClass app;
};

// Functions that read the keys of section [app]. Call them through VelmoCfgKeys, for example VelmoCfgKeys::CodeName(). The
// functions are spread over four classes because other modules find them by the names of these classes (see OmniApi).
struct VelmoCfgAppIntiailzierExt {
    using App = VelmoCfg::AppClass;
    static bool ManualInitialize(const App& app = VelmoCfg::App()) { return app.GetBool("manual_initialize"); }
    static void Describe(Type<VelmoCfgAppIntiailzierExt>& type);
};
struct VelmoCfgExtVelmoSceneLoaderEntry {
    static std::string LoadingSceneName(const VelmoCfg::AppClass& app = VelmoCfg::App());    // "loading" if not set
    static void Describe(Type<VelmoCfgExtVelmoSceneLoaderEntry>& type);
};
struct VelmoCfgAudioMasterExt {
    using App = VelmoCfg::AppClass;
    static bool AudioMasterResourcesModeEnabled(const App& app = VelmoCfg::App()) { return app.GetBool("am_resources_mode"); }
    static bool DisableAudioMasterV2(const App& app = VelmoCfg::App()) { return app.GetBool("disable_audio_master_v2"); }
    static std::string AudioAssetBundlePath(const App& app = VelmoCfg::App()) { return app.GetString("am_assetbundle_path").value_or(""); }
    static bool DisplayAudioSubtitles(const App& app = VelmoCfg::App()) { return app.GetBool("am_display_subtitles"); }
    static void Describe(Type<VelmoCfgAudioMasterExt>& type);
};
struct VelmoConfExtQuilloEntry {
    using App = VelmoCfg::AppClass;
    static std::optional<std::string> CodeName(const App& app = VelmoCfg::App()) { return app.GetString("code_name"); }
    static bool IsCodeNameValid(const App& app = VelmoCfg::App());    // false if empty or in parentheses: "(placeholder)"
    static std::vector<std::string> SupportedLanguages(const App& app = VelmoCfg::App());    // from a list of codes: "zh, en"
    static bool HasAd(const App& app = VelmoCfg::App()) { return app.GetBool("has_ad"); }
    static bool IsForKids(const App& app = VelmoCfg::App()) { return app.GetBool("is_for_kids"); }
    static bool IsTalk2TavoLittleGame(const App& app = VelmoCfg::App()) { return app.GetBool("talk2tavo_little_game"); }
    static bool OnlineMvPlayerEnabled(const App& app = VelmoCfg::App()) { return app.GetBool("enable_online_mv_player"); }
    static bool YoutubeVideoEnabled(const App& app = VelmoCfg::App()) { return app.GetBool("enable_youtube_video"); }
    static bool IsFamilyCategory(const App& app = VelmoCfg::App()) { return app.GetBool("is_family_category"); }
    static bool IsNotVelmoAudio(const App& app = VelmoCfg::App()) { return app.GetBool("is_not_velmo_audio"); }
    static bool NoNativeAd(const App& app = VelmoCfg::App()) { return app.GetBool("disable_native_ad"); }
    static bool DisableNativeADV2(const App& app = VelmoCfg::App()) { return app.GetBool("disable_native_ad_v2"); }
    static bool NoQuilloAtAll(const App& app = VelmoCfg::App()) { return app.GetBool("no_quillo"); }
    static bool IsPavilo(const App& app = VelmoCfg::App()) { return app.GetBool("pavilo"); }
    static void Describe(Type<VelmoConfExtQuilloEntry>& type);
};
struct VelmoCfgKeys : VelmoCfgAppIntiailzierExt, VelmoCfgExtVelmoSceneLoaderEntry, VelmoCfgAudioMasterExt,
                      VelmoConfExtQuilloEntry {};

}  // namespace quillo
