#include "core/DataStorages.h"

#include <algorithm>

#include "core/QLJson.h"
#include "core/Serializers.h"
#include "core/ULog.h"
#include "data/Preferences.h"

namespace quillo {

// --- In a file ---

bool DictionaryBasedDataStorageProvider::Load(AppSettingsPersistantProvider& provider) {
    for (const std::string& path : provider.FilePaths())
        for (bool fromBackUp : {false, true}) {
            const std::optional<std::string> bytes = provider.Load(path, fromBackUp);
            if (bytes && !bytes->empty() && Deserialize(*bytes)) return true;
        }
    return false;
}

bool DictionaryBasedDataStorageProvider::Save(AppSettingsPersistantProvider& provider) {
    const std::string bytes = Serialize();
    return std::ranges::any_of(provider.FilePaths(), [&](const std::string& path) { return provider.Save(path, bytes); });
}

void DictionaryBasedDataStorageProvider::WriteEach(
        const std::function<void(const std::string& key, const Any& value)>& write) const {
    for (const auto& [key, value] : _dataDict.entries) try {
        write(key, value);
    } catch (const std::exception& exception) {
        engineLog.Error("the setting " + key + " cannot be saved: " + exception.what());
    }
}

Any DictionaryBasedDataStorageProvider::Get(const std::string& key, const Any& defaultValue) const {
    const Any* known = _dataDict.Find(key);
    return known ? *known : defaultValue;
}
void DictionaryBasedDataStorageProvider::SetValue(const std::string& key, Any val) {
    _dataDict.Set(key, std::move(val));
    OnSave.Raise();
}
void DictionaryBasedDataStorageProvider::DeleteKey(const std::string& key) {
    _dataDict.Erase(key);
    OnSave.Raise();
}

void BinaryDataStorage::Describe(Type<BinaryDataStorage>& type) { type.Base<IAppSettingsProvider>(); }

bool BinaryDataStorage::Deserialize(const std::string& bytes) {
    auto table = BinaryUtility::DeserializeBinary<ObjectStream::Table>(bytes);
    if (table) _dataDict = *std::move(table);
    return table.has_value();
}
std::string BinaryDataStorage::Serialize() const {
    ObjectStream::Table written;
    WriteEach([&](const std::string& key, const Any& value) {
        ObjectStream::Write(ObjectStream::Table{{{key, value}}});    // throws for this entry only
        written.entries.emplace_back(key, value);
    });
    return ObjectStream::Write(written);
}

void JsonDataStorage::Describe(Type<JsonDataStorage>& type) { type.Base<IAppSettingsProvider>(); }

Any JsonDataStorage::Get(const std::string& key, const Any& defaultValue) const {
    if (defaultValue.IsNull() || !HasKey(key)) return DictionaryBasedDataStorageProvider::Get(key, defaultValue);
    const QLJsonObject value = DictionaryBasedDataStorageProvider::Get(key, {});
    return Logged([&] { return value.To(*defaultValue.Type()); }).value_or(Any());
}
bool JsonDataStorage::Deserialize(const std::string& bytes) {
    const auto members = Logged([&] {
        const QLJsonObject root = QLJson::Deserialize(bytes);
        if (!root.IsDictionary()) throw FormatException("the settings must be a JSON object");
        return root.AsDictionary();
    });
    if (members)
        for (const auto& [key, value] : *members) _dataDict.Set(key, value);
    return members.has_value();
}
std::string JsonDataStorage::Serialize() const {
    Data::Map members;
    WriteEach([&](const std::string& key, const Any& value) { members.emplace_back(key, QLJsonObject(value).Raw()); });
    return QLJson::Serialize(members);
}

// --- In the preferences ---

[[noreturn]] static void Refuse() { throw NotSupportedException("PlayerPrefs不支持获取其它类型的数据"); }

void PlayerPrefsDataStorage::Describe(Type<PlayerPrefsDataStorage>& type) { type.Base<IAppSettingsProvider>(); }

bool PlayerPrefsDataStorage::Save(AppSettingsPersistantProvider&) { return preferences.Save(); }
bool PlayerPrefsDataStorage::HasKey(const std::string& key) const { return preferences.HasKey(key); }

Any PlayerPrefsDataStorage::Get(const std::string& key, const Any& defaultValue) const {
    if (auto text = defaultValue.As<std::string>()) return preferences.GetString(key, *text);
    if (auto whole = defaultValue.As<int>()) return preferences.GetInt(key, *whole);
    if (auto number = defaultValue.As<float>()) return preferences.GetFloat(key, *number);
    if (auto truth = defaultValue.As<bool>())
        return HasKey(key) ? QLJsonObject(preferences.GetString(key)).AsBool() : *truth;
    Refuse();
}
void PlayerPrefsDataStorage::SetValue(const std::string& key, Any val) {
    if (auto text = val.As<std::string>()) preferences.SetString(key, *text);
    else if (auto whole = val.As<int>()) preferences.SetInt(key, *whole);
    else if (auto number = val.As<float>()) preferences.SetFloat(key, *number);
    else if (auto truth = val.As<bool>()) preferences.SetString(key, *truth ? "True" : "False");
    else Refuse();
    OnSave.Raise();
}
void PlayerPrefsDataStorage::DeleteKey(const std::string& key) {
    preferences.DeleteKey(key);
    OnSave.Raise();
}

}  // namespace quillo
