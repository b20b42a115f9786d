#pragma once

#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "base/Collections.h"
#include "base/Log.h"
#include "base/Type.h"

namespace quillo {

using namespace engine;

// A JSON value. QLJson parses it from text; the constructors convert C++ values, also records (types with a Describe function).
// It can be read as any type that fits: the text "3" also as a number, a dictionary also as a record with fields of the same
// names.
class QLJsonObject {
public:
    template <class T> using Dictionary = std::vector<std::pair<std::string, T>>;    // members in the order of the JSON text

    QLJsonObject() = default;    // creates a JSON null
    QLJsonObject(Data value) : held(std::make_shared<const Data>(std::move(value))) {}
    QLJsonObject(const Any& value) : QLJsonObject(value.IsNull() ? Data() : ToData(value.Held(), *value.Type())) {}
    template <class T> QLJsonObject(const T& value) : QLJsonObject(ToData(value)) {}

    const Data& Raw() const;
    Data Unwrap() const { return Raw(); }    // a separate copy
    bool IsDictionary() const { return Raw().IsMap(); }
    bool IsList() const { return Raw().IsList(); }
    QLJsonObject operator[](std::string_view name) const { return Part(Raw()[name]); }    // null if missing

    // Null converts to false, 0 and "". Throws if the value cannot be converted.
    bool AsBool() const { return Taken<bool>(); }
    int AsInt() const { return Taken<int>(); }
    float AsFloat() const { return Taken<float>(); }
    std::string AsString() const;    // true gives "True"; lists and dictionaries give JSON
    std::string ToString() const { return AsString(); }
    size_t GetHashCode() const { return std::hash<std::string>()(AsString()); }    // equal for equal values

    // Never throws: if the value cannot be converted, logs it and returns the type's default.
    template <class T> T To() const;
    Any To(const ValueType& type) const;    // throws if the value cannot be converted

    // Return the items of a list, or the members of a dictionary. Empty for values of another kind.
    std::vector<QLJsonObject> AsList() const;
    Dictionary<QLJsonObject> AsDictionary() const;
    // Return the items or members, converted if a type is given. AsArray and AsList<T> throw if the value is not a list,
    // AsDictionary<T> throws if it is not a dictionary.
    std::vector<QLJsonObject> AsArray() const;
    std::vector<Any> AsArray(const ValueType& type) const;
    template <class T> std::vector<T> AsArray() const { return AsList<T>(); }
    template <class T> std::vector<T> AsList() const;
    template <class T> Dictionary<T> AsDictionary() const;

    // Returns a JSON object with the members of a record or of a vector like Vec3, even if its type has a custom serializer.
    static Data InMembers(const void* value, const ValueType& type);

private:
    static Data ToData(const void* value, const ValueType& type);
    template <class T> static Data ToData(const T& value) {
        if constexpr (std::is_arithmetic_v<T> || !std::constructible_from<Data, const T&>) return ToData(&value, ValueOf<T>());
        else return Data(value);
    }
    template <class T> T Taken() const { return To(ValueOf<T>()).template To<T>(); }
    QLJsonObject Part(const Data& part) const;

    std::shared_ptr<const Data> held;
};

template <class T> T QLJsonObject::To() const {
    try {
        return Taken<T>();
    } catch (const std::exception& exception) {
        engineLog.Exception(exception);
        return {};
    }
}

template <class T> std::vector<T> QLJsonObject::AsList() const {
    std::vector<T> items;
    for (const QLJsonObject& item : AsArray()) items.push_back(item.To<T>());
    return items;
}

template <class T> QLJsonObject::Dictionary<T> QLJsonObject::AsDictionary() const {
    if (!IsDictionary()) throw InvalidCastException("the JSON value is not a dictionary");
    Dictionary<T> members;
    for (const auto& [name, member] : AsDictionary()) members.emplace_back(name, member.template To<T>());
    return members;
}

}  // namespace quillo

// Lets records have fields of type QLJsonObject, which hold any JSON value.
template <> struct engine::Codec<quillo::QLJsonObject> {
    static constexpr ValueKind kind = ValueKind::Opaque;
    static std::string Name() { return "JSON"; }
    static void Read(const Data& from, quillo::QLJsonObject& to, Linker*) { to = from; }
    static Data Write(const quillo::QLJsonObject& from) { return from.Raw(); }
};
