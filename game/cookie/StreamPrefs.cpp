#include "cookie/StreamPrefs.h"

#include <fmt/format.h>

#include <cstdio>
#include <filesystem>

#include "base/Files.h"
#include "core/Serializers.h"
#include "data/Resources.h"
#include "memory/DebugBuild.h"

namespace police {
namespace {

// An initial value for a new file, from the resource "primitive".
struct Pair {
    std::string Key, Value;
    static void Describe(Type<Pair>& type) {
        type.Field("Key", &Pair::Key);
        type.Field("Value", &Pair::Value);
    }
};

}  // namespace

bool StreamPrefs::Load(const std::string& file, bool reload) {
    if (file == path && !reload) return false;
    path = file;
    if (Exists(path)) {
        dictionary = {};
        try {
            dictionary = ObjectStream::Read(ReadFile(path)).To<ObjectStream::Table>();
        } catch (const std::exception& exception) {
            DebugBuild::LogError(std::string("the saved values cannot be read: ") + exception.what());
            std::error_code ignored;
            std::filesystem::rename(path, path + ".damaged", ignored);
        }
    } else if (auto seed = resources.Load<TextFile>("primitive")) {
        dictionary = {};
        if (const auto pairs = quillo::XmlUtility::DeserializeXml<std::vector<Pair>>(seed->text))
            for (const Pair& pair : *pairs) SetString(pair.Key, pair.Value);
    }
    return true;
}

void StreamPrefs::Save() {
    DebugBuild::Log("保存数据");
    quillo::BinaryUtility::SerializeBinary(path, dictionary);
}

std::vector<std::string> StreamPrefs::Keys() {
    std::vector<std::string> keys;
    for (const auto& entry : dictionary.entries) keys.push_back(entry.first);
    return keys;
}

bool StreamPrefs::FirstTime(const std::string& key) {
    if (HasKey(key)) return false;
    SetBool(key, true);
    Save();
    return true;
}

void StreamPrefs::ReplaceKey(const std::string& old_key, const std::string& new_key, const Any& new_startValue,
                             bool isKeepData) {
    const Any* old = dictionary.Find(old_key);
    if (!old) return;
    const Any value = isKeepData ? *old : new_startValue;
    DeleteKey(old_key);
    SetObject(new_key, value);
}

Date StreamPrefs::GetDateTime(const std::string& key, Date defaultValue) {
    if (!HasKey(key)) return defaultValue;
    int year, month, day, hour, minute, second;
    if (std::sscanf(GetString(key).c_str(), "%4d-%2d-%2d %2d:%2d:%2d", &year, &month, &day, &hour, &minute, &second) != 6)
        return {};
    return Date::Of(year, month, day, hour, minute, second);
}

void StreamPrefs::SetDateTime(const std::string& key, Date value) {
    Date::Parts at = value.InParts();
    SetString(key, fmt::format("{:04}-{:02}-{:02} {:02}:{:02}:{:02}", at.year, at.month, at.day, at.hour, at.minute,
                               at.second));
}

}  // namespace police
