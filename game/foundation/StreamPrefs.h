#pragma once

#include "base/Date.h"
#include "data/ObjectStream.h"
#include "foundation/Prelude.h"

namespace police {

// Typed values that last as long as the program, or longer when they are bound to a file. Nothing is written before Save.
// What is missing, or of another type, reads as the default.
class StreamPrefs {
public:
    // Binds the values to a file and reads it; what cannot be read is kept beside it. False, and nothing changes, when it is
    // bound to that file already and isn't to be read again.
    static bool Load(const std::string& path, bool reload = false);
    static void Save();

    static std::vector<std::string> Keys();
    static int GetKeyCount() { return int(dictionary.entries.size()); }
    static bool HasKey(const std::string& key) { return dictionary.Find(key); }
    static bool FirstTime(const std::string& key);    // true once in a child's life, and remembered
    static void DeleteKey(const std::string& key) { dictionary.Erase(key); }
    static void DeleteAll() { dictionary = {}; }
    // Renames a value, or puts a new one under the new name.
    static void ReplaceKey(const std::string& old_key, const std::string& new_key, const Any& new_startValue = {},
                           bool isKeepData = true);

    // Any type that ObjectStream knows, exactly: Get<int16_t>.
    template <class T> static T Get(const std::string& key, const T& defaultValue = {}) { return dictionary.Get(key, defaultValue); }
    template <class T> static void Set(const std::string& key, const T& value) { SetObject(key, value); }
    static void SetObject(const std::string& key, const Any& value) { dictionary.Set(key, value); }

    static bool GetBool(const std::string& key, bool defaultValue = false) { return Get(key, defaultValue); }
    static void SetBool(const std::string& key, bool value) { Set(key, value); }
    static int GetInt32(const std::string& key, int defaultValue = 0) { return Get(key, defaultValue); }
    static void SetInt32(const std::string& key, int value) { Set(key, value); }
    static float GetFloat(const std::string& key, float defaultValue = 0) { return Get(key, defaultValue); }
    static void SetFloat(const std::string& key, float value) { Set(key, value); }
    static std::string GetString(const std::string& key, const std::string& defaultValue = "") {
        return Get(key, defaultValue);
    }
    static void SetString(const std::string& key, const std::string& value) { Set(key, value); }

    // Kept as text, to the second: "2024-06-01 08:30:00". What is no date reads as the first day of the year 1.
    static Date GetDateTime(const std::string& key, Date defaultValue = {});
    static void SetDateTime(const std::string& key, Date value);

    // Kept by name.
    template <DescribedEnum E> static E GetEnum(const std::string& key, E defaultValue = {}) {
        int64_t value;
        return InfoOf<E>().ValueNamed(GetString(key), value) ? E(value) : defaultValue;
    }
    template <DescribedEnum E> static void SetEnum(const std::string& key, E value) {
        SetString(key, InfoOf<E>().NameOf(int64_t(value)));
    }

private:
    inline static ObjectStream::Table dictionary;
    inline static std::string path;
};

}  // namespace police
