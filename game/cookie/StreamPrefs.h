#pragma once

#include "base/Date.h"
#include "data/ObjectStream.h"
#include "memory/Prelude.h"

namespace police {

// Typed values by key. `Load` binds them to a file, which only `Save` writes. Without a file they are lost when the program
// ends. A missing value, or one of another type, reads as the default.
class StreamPrefs {
public:
    // Binds the values to a file and reads it. A file that cannot be read is renamed to *.damaged. Returns false and changes
    // nothing if they are already bound to this file and `reload` is false.
    static bool Load(const std::string& path, bool reload = false);
    static void Save();    // call Load() first; a failure is logged, and the old file stays

    static std::vector<std::string> Keys();
    static int GetKeyCount() { return int(dictionary.entries.size()); }
    static bool HasKey(const std::string& key) { return dictionary.Find(key); }
    static bool FirstTime(const std::string& key);    // true if the key has no value yet; then sets a value and saves
    static void DeleteKey(const std::string& key) { dictionary.Erase(key); }
    static void DeleteAll() { dictionary = {}; }
    // Moves a value to another key, if old_key has a value. isKeepData false: sets `new_startValue` there instead.
    static void ReplaceKey(const std::string& old_key, const std::string& new_key, const Any& new_startValue = {},
                           bool isKeepData = true);

    // For any type that ObjectStream supports. Get must name the type that was set: Set<int16_t>, Get<int16_t>.
    template <class T> static T Get(const std::string& key, const T& defaultValue = {}) { return dictionary.Get(key, defaultValue); }
    template <class T> static void Set(const std::string& key, const T& value) { SetObject(key, value); }
    static Any GetObject(const std::string& key, const Any& defaultValue = {}) {
        const Any* value = dictionary.Find(key);
        return value ? *value : defaultValue;
    }
    static void SetObject(const std::string& key, const Any& value) { dictionary.Set(key, value); }

    // Get and Set with the type in the name: GetInt16("age", 3), SetInt16("age", 4).
    template <class T> struct Getter {
        T operator()(const std::string& key, const T& defaultValue = {}) const { return Get<T>(key, defaultValue); }
    };
    template <class T> struct Setter {
        void operator()(const std::string& key, const T& value) const { Set<T>(key, value); }
    };
    static constexpr Getter<bool> GetBool{};
    static constexpr Setter<bool> SetBool{};
    static constexpr Getter<uint8_t> GetByte{};
    static constexpr Setter<uint8_t> SetByte{};
    static constexpr Getter<int8_t> GetSByte{};
    static constexpr Setter<int8_t> SetSByte{};
    static constexpr Getter<char16_t> GetChar{};
    static constexpr Setter<char16_t> SetChar{};
    static constexpr Getter<int16_t> GetInt16{};
    static constexpr Setter<int16_t> SetInt16{};
    static constexpr Getter<uint16_t> GetUInt16{};
    static constexpr Setter<uint16_t> SetUInt16{};
    static constexpr Getter<int32_t> GetInt32{};
    static constexpr Setter<int32_t> SetInt32{};
    static constexpr Getter<uint32_t> GetUInt32{};
    static constexpr Setter<uint32_t> SetUInt32{};
    static constexpr Getter<int64_t> GetInt64{};
    static constexpr Setter<int64_t> SetInt64{};
    static constexpr Getter<uint64_t> GetUInt64{};
    static constexpr Setter<uint64_t> SetUInt64{};
    static constexpr Getter<float> GetFloat{};
    static constexpr Setter<float> SetFloat{};
    static constexpr Getter<double> GetDouble{};
    static constexpr Setter<double> SetDouble{};
    static constexpr Getter<Decimal> GetDecimal{};
    static constexpr Setter<Decimal> SetDecimal{};
    static constexpr Getter<std::string> GetString{};
    static constexpr Setter<std::string> SetString{};
    static constexpr Getter<ObjectStream::Bytes> GetBytes{};
    static constexpr Setter<ObjectStream::Bytes> SetBytes{};

    // Stored as text: "2024-06-01 08:30:00". An invalid date reads as the first day of the year 1.
    static Date GetDateTime(const std::string& key, Date defaultValue = {});
    static void SetDateTime(const std::string& key, Date value);

    // Enum values are stored by name.
    template <class E> requires std::is_enum_v<E> static E GetEnum(const std::string& key, E defaultValue = {}) {
        int64_t value;
        return InfoOf<E>().ValueNamed(GetString(key), value) ? E(value) : defaultValue;
    }
    template <class E> requires std::is_enum_v<E> static void SetEnum(const std::string& key, E value) {
        SetString(key, InfoOf<E>().NameOf(int64_t(value)));
    }

private:
    inline static ObjectStream::Table dictionary;
    inline static std::string path;
};

}  // namespace police
