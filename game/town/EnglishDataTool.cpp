/*
 * Keeps all values in one table in memory and writes the whole table to the preferences as Base64
 * text. The table is read on first use, through Storage().
 */
#include "town/EnglishDataTool.h"

#include "data/Bytes.h"
#include "data/Preferences.h"
#include "memory/DebugBuild.h"

namespace police {
namespace {

constexpr const char* Entry = "StorageData";
constexpr const char* PutAside = "StorageData.damaged";

}  // namespace

void EnglishDataTool::Load() {
    // Counted even if the entry is missing or damaged; otherwise Storage() would load again at
    // each access.
    generation++;
    storageData = {};
    if (!preferences.HasKey(Entry)) return;
    std::string text = preferences.GetString(Entry);
    try {
        storageData = ObjectStream::Read(FromBase64(text)).To<ObjectStream::Table>();
    } catch (const std::exception& exception) {
        // The next save overwrites the damaged entry, so its text is copied to another key first.
        preferences.SetString(PutAside, text);
        DebugBuild::LogError(std::string("the saved record cannot be read: ") + exception.what());
    }
}

void EnglishDataTool::Save() { Save(Storage()); }
void EnglishDataTool::Save(const ObjectStream::Table& table) { preferences.SetString(Entry, ToBase64(ObjectStream::Write(table))); }

ObjectStream::Table& EnglishDataTool::Storage() {
    if (!generation) Load();
    return storageData;
}

void EnglishDataTool::SetObject(const std::string& key, const Any& value) {
    // The change is made on a copy, which replaces the table only after it has been saved.
    ObjectStream::Table next = Storage();
    next.Set(key, value);
    Save(next);    // throws if the value cannot be written; then nothing has changed
    storageData = std::move(next);
}

std::string EnglishDataTool::GetString(const std::string& key, const std::string& defaultValue) {
    const Any* value = Storage().Find(key);
    // A stored null gives the default here, while GetObject returns the null itself.
    return value && !value->IsNull() ? value->Text() : defaultValue;
}

Any EnglishDataTool::GetObject(const std::string& key, const Any& defaultValue) {
    const Any* value = Storage().Find(key);
    return value ? *value : defaultValue;
}

void EnglishDataTool::DeleteKey(const std::string& key) {
    Storage().Erase(key);
    Save();
}

void EnglishDataTool::DeleteAll() {
    // Also marks the table as read, so that a later access doesn't load the preferences again.
    generation++;
    storageData = {};
    Save();
}

}  // namespace police
