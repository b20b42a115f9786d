/*
 * Keeps the stored list of games in step with the shipped one and records when each game was
 * played. SetPlayTime and EndPlay take the same path: Load fetches the phone's list and merges the
 * shipped games into it, the method changes entries, and SetData writes the whole list back. If
 * Load returns false they stop before writing, so that play times on the phone are not replaced by
 * fresh entries.
 */
#include "subpackages/SubPackageHandler.h"

#include <algorithm>

#include "bridge/OpenProtocol.h"
#include "core/AppSettings.h"
#include "core/PathUtil.h"
#include "core/QLJson.h"
#include "core/ReflectionUtil.h"
#include "core/VelmoCfg.h"
#include "data/Resources.h"
#include "device/Phone.h"
#include "subpackages/SubPackagePaths.h"
#include "world/Clocks.h"

namespace quillo {

// These texts are the JSON keys of the stored list and of the shipped resource, so renaming one
// loses the values already saved under it.
void SubPackageHandlerData::Describe(Type<SubPackageHandlerData>& type) {
    type.Field("id", &SubPackageHandlerData::id);
    type.Field("iconPath", &SubPackageHandlerData::iconPath);
    type.Field("name", &SubPackageHandlerData::name);
    type.Field("timestamp", &SubPackageHandlerData::timestamp);
    type.Field("subpkgPath", &SubPackageHandlerData::subpkgPath);
    type.Field("isOpen", &SubPackageHandlerData::isOpen);
}
void Describe(EnumType<SubPackageTimeSettings>& type) {
    type.NamesFrom<-1000>();
    type.NamesFrom<-1>();
}

void SubPackageHandler::Initialize() {
    if (VelmoCfgKeys::IsPavilo()) InitlializeStaticly();
    else ULog::Info("SPH Skip Initialize, Reason: Not Pavilo");
}
void SubPackageHandler::InitlializeStaticly() {
    ULog::Info("SPH Initializing");
    // Clears isOpen flags left from an earlier run and also writes the merged list, so newly
    // shipped games reach the phone at the start.
    EndPlay();
    ULog::Info("SPH Initialized.");
}

void SubPackageHandler::SetPlayTime(const std::string& name, SubPackageTimeSettings settings) {
    ULog::Info("SPH SetPlayTime: " + name + ", settings:" + Any(settings).Text());
    List data;
    if (!Load(data)) return;
    auto played = std::ranges::find(data, name, &SubPackageHandlerData::name);
    if (played == data.end()) return;
    bool isNow = settings == SubPackageTimeSettings::Now;
    // With Now, 1700000000123 ms is stored as "1700000000"; NotDeletable is stored as "-1" and
    // NeverPlayed as "0".
    played->timestamp = std::to_string(isNow ? clocks.milliseconds / 1000 : int64_t(settings));
    played->isOpen = isNow ? "1" : "0";
    SetData(data);
    ULog::Info("SPH SetPlayTime Success.");
}

void SubPackageHandler::EndPlay() {
    List data;
    if (!Load(data)) return;
    for (SubPackageHandlerData& each : data) each.isOpen = "0";
    SetData(data);
}

// --- The list ---

SubPackageHandler::List SubPackageHandler::GetData() {
    // The result of Load is ignored here, so a caller can't tell a merged list from one built
    // without the phone's answer.
    List data;
    Load(data);
    return data;
}
void SubPackageHandler::SetData(const List& data) {
    std::string json = QLJson::Serialize(data);
    ULog::Info("SPH SetData: " + json);
    OpenProtocol::Invoke("base/setSharedPreferences", Data::Map{{"key", SP_KEY}, {"value", json}});
}

// Returns no value for unreadable text and for JSON that isn't a list. An empty list is a value:
// shipped empty, it removes all games in Load, while an unreadable resource leaves them.
static std::optional<SubPackageHandler::List> Read(const std::string& json) {
    try {
        QLJsonObject records = QLJson::Deserialize(json);
        if (records.IsList()) return records.AsList<SubPackageHandlerData>();
    } catch (const std::exception& exception) {
        ULog::Exception(exception);
    }
    return {};
}

bool SubPackageHandler::Load(List& data) {
    Data answer;
    bool isKnown = OpenProtocol::Invoke("base/getSharedPreferences", Data::Map{{"key", SP_KEY}}, answer);
    std::string stored = QLJsonObject(answer).AsString();
    if (isKnown) ULog::Info("SPH GetData: " + stored);
    auto& settings = AppSettings::Current();
    // Remembers that the phone has answered once. After that, a failed request means that a list
    // may exist, and Load returns false.
    if (isKnown && !settings.HasKey(SP_KEY)) settings.SetValue(SP_KEY, Any(true));
    data = Read(stored).value_or(List());

    auto file = resources.Load<TextFile>("PaviloSubPackageData");
    std::optional<List> shipped = file ? Read(file->text) : std::nullopt;
    if (!shipped) return isKnown;
    auto find = [](List& list, const std::string& name) { return std::ranges::find(list, name, &SubPackageHandlerData::name); };
    // A game that is no longer shipped leaves the list together with its play time.
    std::erase_if(data, [&](const auto& item) { return find(*shipped, item.name) == shipped->end(); });
    for (const SubPackageHandlerData& item : *shipped) {
        auto known = find(data, item.name);
        bool isNew = known == data.end();
        // Inserting at the end can move the vector's memory, so the returned iterator must replace
        // the old one.
        if (isNew) known = data.insert(known, item);
        // The shipped paths are relative, so they must be copied before InitData puts the folder
        // in front. A known game keeps its id, timestamp and isOpen.
        ReplaceData(*known, item);
        InitData(*known, isNew);
    }
    return isKnown || !settings.HasKey(SP_KEY);
}

void SubPackageHandler::ReplaceData(SubPackageHandlerData& target, const SubPackageHandlerData& item) {
    for (auto field : FIELDS_2_UPDATE) target.*field = item.*field;
}

void SubPackageHandler::InitData(SubPackageHandlerData& item, bool resetTimestamp) {
    std::string folder = GetParentFolder();
    ULog::Info("SPH ParentFolder: " + folder);
    // With the folder "/data", "a" becomes "/data/a". Empty paths stay empty, and a path that
    // already contains the folder isn't extended again.
    for (std::string* path : {&item.subpkgPath, &item.iconPath})
        if (!path->empty() && path->find(folder) == std::string::npos) *path = PathUtil::Build(folder, *path);
    if (resetTimestamp) item.timestamp = "-1";
}

// An empty setting, an unknown type, a type that isn't a path getter and an exception all end at
// the phone's data folder.
std::string SubPackageHandler::GetParentFolder() {
    std::string name = VelmoCfg::App().GetString(VELMO_CFG_KEY).value_or("");
    ULog::Info("SPH GetParentFolder: " + name);
    const TypeInfo* type = name.empty() ? nullptr : ReflectionUtil::SearchType(name);
    if (type && type->Is<ISubPackagePathGetter>()) try {
        if (auto getter = ReflectionUtil::Create<ISubPackagePathGetter>(*type)) return getter->GetPath();
    } catch (const std::exception& exception) {
        ULog::Exception(exception);
    }
    return phone.DataFolder();
}

}  // namespace quillo
