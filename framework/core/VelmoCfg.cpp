#include "core/VelmoCfg.h"

#include <algorithm>
#include <climits>

#include "base/Text.h"
#include "core/AndroidStreamingAssetSyncLoader.h"
#include "data/Resources.h"
#include "device/Phone.h"

namespace quillo {

// --- The text ---

IniFile IniFile::Parse(std::string_view text) {
    IniFile file;
    Keys* keys = &file.global;
    int number = 0;
    auto fail = [&](const char* what) { throw FormatException("line " + std::to_string(number) + ": " + what); };
    for (const std::string& whole : Split(text, '\n')) {
        number++;
        std::string_view line = Trim(whole);
        if (line.empty() || line.front() == ';') continue;
        if (line.front() == '[' && line.back() == ']') {
            std::string name(Trim(line.substr(1, line.size() - 2)));
            if (name.empty()) fail("a section without a name");
            if (file.Find(name)) fail("a second section of that name");
            file.sections.push_back({name, {}});
            keys = &file.sections.back().keys;
            continue;
        }
        size_t equals = line.find('=');
        if (equals == std::string_view::npos) fail("neither comment, section nor key");
        std::string key(Trim(line.substr(0, equals)));
        for (const auto& known : *keys)
            if (known.first == key) fail("a second value for a key");
        keys->emplace_back(key, Trim(line.substr(equals + 1)));
    }
    return file;
}

const IniFile::Keys* IniFile::Find(std::string_view name) const {
    for (const Section& section : sections)
        if (section.name == name) return &section.keys;
    return nullptr;
}

void IniFile::Set(const std::string& name, const std::string& key, const std::string& value) {
    auto section = std::ranges::find(sections, name, &Section::name);
    if (section == sections.end()) section = sections.insert(section, {name, {}});
    std::erase_if(section->keys, [&](const auto& known) { return known.first == key; });
    section->keys.emplace_back(key, value);
}

// --- One section ---

std::optional<std::string> VelmoCfg::ConfClass::GetString(std::string_view key) const {
    if (const IniFile::Keys* keys = Raw())
        for (const auto& [name, value] : *keys)
            if (name == key) return value;
    return std::nullopt;
}

int VelmoCfg::ConfClass::GetInt(std::string_view key) const {
    auto text = GetString(key);
    double value = 0;
    if (text && (!ParseNumber(Trim(*text), value) || text->find_first_of(".eEnN") != std::string::npos))
        throw FormatException(std::string(key) + " must be an integer: " + *text);
    if (value < INT_MIN || value > INT_MAX) throw OverflowException(std::string(key) + " must fit into 32 bits: " + *text);
    return int(value);
}

float VelmoCfg::ConfClass::GetFloat(std::string_view key) const {
    auto text = GetString(key);
    double value = 0;
    if (text && !ParseNumber(Trim(*text), value)) throw FormatException(std::string(key) + " must be a number: " + *text);
    return float(value);
}

bool VelmoCfg::ConfClass::GetBool(std::string_view key) const {
    auto text = GetString(key);
    if (!text) return false;
    std::string word = Lower(Trim(*text));
    if (word != "true" && word != "false") throw FormatException(std::string(key) + " must be true or false: " + *text);
    return word == "true";
}

// --- The file of this build ---

namespace {

std::shared_ptr<const IniFile> LoadFile(const std::string& more) {
    if (phone.inEditor) return std::make_shared<IniFile>();    // there is no package yet
    std::optional<std::string> text;
    try {
        auto loader = ReflectionUtil::CreateChosen<IVelmoCfgLoader, DefaultVelmoCfgLoader>();
        if (!loader) throw NullReferenceException("there is no configuration loader");
        text = loader->Load();
        engineLog.Info("config.ini:\n" + text.value_or(""));
    } catch (const std::exception& exception) {
        engineLog.Exception(exception);
    }
    try {
        auto file = std::make_shared<IniFile>(IniFile::Parse(text.value_or("")));
        for (const auto& [section, keys] : IniFile::Parse(more).sections)
            for (const auto& [key, value] : keys) file->Set(section, key, value);
        return file;
    } catch (const std::exception& exception) {
        engineLog.Exception(exception);
        return std::make_shared<IniFile>();
    }
}

std::unique_ptr<VelmoCfg> instance;

}  // namespace

VelmoCfg::VelmoCfg(const std::string& more) : ini(LoadFile(more)), app(ini, "app") {
    engineLog.Info("sections:" + std::to_string(ini->sections.size()));
    const IniFile::Keys* keys = app.Raw();
    engineLog.Info(keys ? "entries:" + std::to_string(keys->size()) : "no entries");
}

VelmoCfg& VelmoCfg::Ins() {
    if (!instance) Reload();
    return *instance;
}

void VelmoCfg::Reload(const std::string& more) { instance.reset(new VelmoCfg(more)); }

std::optional<std::string> DefaultVelmoCfgLoader::Load() {
    auto file = resources.Load<TextFile>(VelmoCfg::BUILD_EXPORT_PATH);
    return file ? std::optional(file->text) : std::nullopt;
}

void DefaultVelmoCfgLoader::Describe(Type<DefaultVelmoCfgLoader>& type) {
    type.FullName("Quillo.Velmo.DefaultVelmoCfgLoader");
    type.Base<IVelmoCfgLoader>();
}

std::optional<std::string> VelmoCfgLoaderInternal::Load() {
    if (auto bytes = AndroidStreamingAssetSyncLoader::LoadFile(VelmoCfg::BUILD_EXPORT_PATH)) return DecodeText(*std::move(bytes));
    engineLog.Error("无法读取velmo.cfg");
    return {};
}

void VelmoCfgLoaderInternal::Describe(Type<VelmoCfgLoaderInternal>& type) { type.Base<IVelmoCfgLoader>(); }

// --- Its keys ---

std::string VelmoCfgExtVelmoSceneLoaderEntry::LoadingSceneName(const VelmoCfg::AppClass& app) {
    std::string name = app.GetString("loading_scene_name").value_or("");
    return name.empty() ? "loading" : name;
}

std::vector<std::string> VelmoConfExtQuilloEntry::SupportedLanguages(const App& app) {
    std::vector<std::string> languages;
    for (const std::string& piece : Split(app.GetString("supported_languages").value_or(""), ','))
        if (!piece.empty()) languages.emplace_back(Trim(piece));
    return languages;
}

bool VelmoConfExtQuilloEntry::IsCodeNameValid(const App& app) {
    std::string name = CodeName(app).value_or("");
    return !name.empty() && !(name.front() == '(' && name.back() == ')');
}

void VelmoCfgAppIntiailzierExt::Describe(Type<VelmoCfgAppIntiailzierExt>& type) {
    type.FullName("Quillo.Velmo.VelmoCfgAppIntiailzierExt");
    type.Method<+[] { return ManualInitialize(); }>("ManualInitialize");
}
void VelmoCfgExtVelmoSceneLoaderEntry::Describe(Type<VelmoCfgExtVelmoSceneLoaderEntry>& type) {
    type.FullName("Quillo.Velmo.VelmoCfgExtVelmoSceneLoaderEntry");
    type.Method<+[] { return LoadingSceneName(); }>("LoadingSceneName");
}
void VelmoCfgAudioMasterExt::Describe(Type<VelmoCfgAudioMasterExt>& type) {
    type.FullName("Quillo.Velmo.VelmoCfgAudioMasterExt");
    type.Method<+[] { return AudioMasterResourcesModeEnabled(); }>("AudioMasterResourcesModeEnabled");
    type.Method<+[] { return DisableAudioMasterV2(); }>("DisableAudioMasterV2");
    type.Method<+[] { return DisplayAudioSubtitles(); }>("DisplayAudioSubtitles");
}
void VelmoConfExtQuilloEntry::Describe(Type<VelmoConfExtQuilloEntry>& type) {
    type.FullName("Quillo.Velmo.VelmoConfExtQuilloEntry");
    type.Method<+[] { return CodeName().value_or(""); }>("CodeName");
    type.Method<+[] { return IsCodeNameValid(); }>("IsCodeNameValid");
    type.Method<+[] { return NoQuilloAtAll(); }>("NoQuilloAtAll");
    type.Method<+[] { return IsPavilo(); }>("IsPavilo");
}

}  // namespace quillo
