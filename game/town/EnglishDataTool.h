#pragma once

#include "data/ObjectStream.h"
#include "memory/Prelude.h"

namespace police {

// Stores typed values by key, all in one entry of the preferences. Every change is saved at once. A missing value, or one of
// another type, reads as the default. If the entry is damaged, all values read as the default, and the preferences keep a copy
// of the damaged entry under the key `StorageData.damaged`.
class EnglishDataTool {
public:
    static void SetString(const std::string& key, const std::string& value) { SetObject(key, value); }
    static void SetInt(const std::string& key, int value) { SetObject(key, value); }
    static void SetFloat(const std::string& key, float value) { SetObject(key, value); }
    static void SetBool(const std::string& key, bool value) { SetObject(key, value); }
    static void SetByteArray(const std::string& key, const ObjectStream::Bytes& value) { SetObject(key, value); }
    static void SetObject(const std::string& key, const Any& value);

    static std::string GetString(const std::string& key, const std::string& defaultValue = "");    // returns numbers as text
    static int GetInt(const std::string& key, int defaultValue = 0) { return Get(key, defaultValue); }
    static float GetFloat(const std::string& key, float defaultValue = 0) { return Get(key, defaultValue); }
    static bool GetBool(const std::string& key, bool defaultValue = false) { return Get(key, defaultValue); }
    static ObjectStream::Bytes GetByteArray(const std::string& key, const ObjectStream::Bytes& defaultValue = {}) {
        return Get(key, defaultValue);
    }
    static Any GetObject(const std::string& key, const Any& defaultValue = {});
    template <class T> static T Get(const std::string& key, const T& defaultValue) { return Storage().Get(key, defaultValue); }

    static bool HasKey(const std::string& key) { return Storage().Find(key); }
    static void DeleteKey(const std::string& key);
    static void DeleteAll();
    static void Load();    // reads the preferences again
    static void Save();    // writes all values again; not needed after the Set functions

private:
    template <class T> friend class SavedList;
    static void Save(const ObjectStream::Table& table);
    static ObjectStream::Table& Storage();

    inline static ObjectStream::Table storageData;
    inline static unsigned generation = 0;    // incremented when all values are replaced; 0: not read yet
};

}  // namespace police
