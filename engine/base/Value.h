#pragma once

#include <concepts>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <typeinfo>
#include <vector>

#include "base/Data.h"
#include "base/Date.h"
#include "base/Error.h"
#include "base/Maths.h"

namespace engine {

class Asset;
class TypeInfo;
template <class T> const TypeInfo& InfoOf();
std::string ShortName(const std::type_info& id);    // without its namespaces

// Resolves references while scene data is read or an object is copied. Values without references need no linker.
struct Linker {
    virtual ~Linker() = default;
};

enum class ValueKind { Opaque, Bool, Integer, Number, Text, Vector, Colour, Enumeration, Record, List, Map, Reference,
                       Asset, Calls };

// Reads, writes and copies values of one C++ type. Used by scenes, saved records, calls by name and test scripts.
struct ValueType {
    std::string name;                         // "float", "Vec3", "CaseType", "list of Ref<Animator>"
    ValueKind kind = ValueKind::Opaque;
    const std::type_info* id = nullptr;
    const TypeInfo* (*info)() = nullptr;      // TypeInfo of a record, enumeration or asset; for a Ref, of its target class
    const ValueType* (*element)() = nullptr;  // type of the items in lists and maps, or of an event's argument

    void (*read)(const Data& from, void* to, Linker* linker) = nullptr;    // throws FormatException if `from` does not fit
    Data (*write)(const void* from) = nullptr;
    void (*copy)(const void* from, void* to, Linker* linker) = nullptr;
    std::shared_ptr<void> (*make)() = nullptr;                             // creates a value, to read or copy into

    // Only for lists and maps; null for other types. `each` calls `visit` for every item, in order: `name` is the item's key in
    // a map, and "" in a list. `add` moves the value out of `*item` into the list or map.
    using Visitor = std::function<void(const std::string& name, const void* item)>;
    void (*each)(const void* from, const Visitor& visit) = nullptr;
    void (*add)(void* to, const std::string& name, void* item) = nullptr;

    // Only for assets; null for other types. Together they convert a shared pointer to one class of assets into a shared pointer
    // to another. fromAsset returns false if the asset is not of that class.
    std::shared_ptr<Asset> (*toAsset)(const void* from) = nullptr;
    bool (*fromAsset)(const std::shared_ptr<Asset>& from, void* to) = nullptr;
};

// Converts values of type T from and to Data. The specialisations below do this for the common types. They define kind, Name(),
// Read(), Write(), and Copy() if the values contain references. Values of types without a specialisation can't be converted:
// they can only be parameters and results of methods.
template <class T> struct Codec {
    static constexpr ValueKind kind = ValueKind::Opaque;
    static std::string Name() { return ShortName(typeid(T)); }
};

template <class T> const ValueType& ValueOf();

// A value of any type: an argument or result of a call by name. The type must match exactly: As<int>() of an int64_t is null.
class Any {
public:
    Any() = default;
    Any(const char* text) : Any(std::string(text)) {}
    template <class T> requires(!std::same_as<T, Any>)
    Any(T held) : value(std::make_shared<T>(std::move(held))), type(&ValueOf<T>()) {}
    Any(std::shared_ptr<const void> held, const ValueType& type) : value(std::move(held)), type(&type) {}
    static Any Read(const Data& from, const ValueType& type);

    bool IsNull() const { return !value; }
    const ValueType* Type() const { return type; }
    const void* Held() const { return value.get(); }
    template <class T> const T* As() const {
        return value && *type->id == typeid(T) ? static_cast<const T*>(value.get()) : nullptr;
    }
    template <class T> T To() const {
        if (auto held = As<T>()) return *held;
        throw InvalidCastException("\"" + Text() + "\" is not of the type " + ValueOf<T>().name);
    }
    template <class T> T OrEmpty() const {    // returns T() if there is no value
        if constexpr (std::default_initializable<T>)
            if (IsNull()) return T();
        return To<T>();
    }
    std::string Text() const;    // "null" if there is no value

private:
    std::shared_ptr<const void> value;
    const ValueType* type = nullptr;
};

std::string ToText(const Data& data);    // returns a text unchanged, a list as "[1, 2]", a map as "{x: 1}"

namespace detail {
[[noreturn]] void WrongKind(const Data& data, const char* wanted);
Data WriteNumber(float from);    // with the fewest digits: 0.1, not 0.10000000149011612
void ReadNumbers(const Data& from, float* to, int count, const char* wanted);
Data WriteNumbers(const float* from, int count);
}  // namespace detail

template <> struct Codec<bool> {
    static constexpr ValueKind kind = ValueKind::Bool;
    static std::string Name() { return "bool"; }
    static void Read(const Data& from, bool& to, Linker*) {
        if (!from.IsBool()) detail::WrongKind(from, "true or false");
        to = from.Bool();
    }
    static Data Write(bool from) { return from; }
};

template <std::integral T> requires(!std::same_as<T, char16_t>)
struct Codec<T> {
    static constexpr ValueKind kind = ValueKind::Integer;
    static std::string Name() {
        return (std::is_signed_v<T> ? "int" : "uint") + (sizeof(T) == 4 ? "" : std::to_string(sizeof(T) * 8));
    }
    static void Read(const Data& from, T& to, Linker*) {
        if (from.IsHuge() && std::in_range<T>(from.Huge())) return void(to = T(from.Huge()));
        if (!from.IsInteger() && !from.IsHuge()) detail::WrongKind(from, "a whole number");
        if (from.IsHuge() || !std::in_range<T>(from.Integer())) detail::WrongKind(from, ("in the range of " + Name()).c_str());
        to = T(from.Integer());
    }
    static Data Write(T from) {
        if constexpr (std::is_unsigned_v<T>) return uint64_t(from);
        else return int64_t(from);
    }
};

template <std::floating_point T> struct Codec<T> {
    static constexpr ValueKind kind = ValueKind::Number;
    static std::string Name() { return sizeof(T) == 4 ? "float" : "double"; }
    static void Read(const Data& from, T& to, Linker*) {
        if (!from.IsNumber()) detail::WrongKind(from, "a number");
        to = T(from.Number());
    }
    static Data Write(T from) {
        if constexpr (std::same_as<T, float>) return detail::WriteNumber(from);
        else return double(from);
    }
};

template <> struct Codec<std::string> {
    static constexpr ValueKind kind = ValueKind::Text;
    static std::string Name() { return "text"; }
    static void Read(const Data& from, std::string& to, Linker*) { to = ToText(from); }
    static Data Write(const std::string& from) { return from; }
};

// One UTF-16 character. Data stores it as text; Read also accepts the character's code as a number, and reads null as code 0.
template <> struct Codec<char16_t> {
    static constexpr ValueKind kind = ValueKind::Opaque;
    static std::string Name() { return "character"; }
    static void Read(const Data& from, char16_t& to, Linker*);
    static Data Write(char16_t from);
};

// Data stores a date as seconds since 1970 (UTC). Read returns it in local time.
template <> struct Codec<Date> {
    static constexpr ValueKind kind = ValueKind::Opaque;
    static std::string Name() { return "date"; }
    static void Read(const Data& from, Date& to, Linker*) {
        constexpr int64_t far = 100'000'000'000;    // seconds in about three thousand years
        if (!from.IsInteger() || from.Integer() < -far || from.Integer() > far) detail::WrongKind(from, "a date in Unix time");
        to = Date::FromUnix(from.Integer()).ToLocal();
    }
    static Data Write(const Date& from) { return from.Unix(); }
};

template <class T> requires(std::same_as<T, Vec2> || std::same_as<T, Vec3> || std::same_as<T, Vec4> || std::same_as<T, Quat>)
struct Codec<T> {
    static constexpr ValueKind kind = ValueKind::Vector;
    static std::string Name() { return std::same_as<T, Quat> ? "Quat" : "Vec" + std::to_string(T::length()); }
    static void Read(const Data& from, T& to, Linker*) { detail::ReadNumbers(from, &to[0], T::length(), "a vector"); }
    static Data Write(const T& from) { return detail::WriteNumbers(&from[0], T::length()); }
};

// Data stores a colour as "#rrggbb" or "#rrggbbaa".
template <> struct Codec<Colour> {
    static constexpr ValueKind kind = ValueKind::Colour;
    static std::string Name() { return "Colour"; }
    static void Read(const Data& from, Colour& to, Linker*);
    static Data Write(const Colour& from);
};

template <> struct Codec<Rectangle> {
    static constexpr ValueKind kind = ValueKind::Vector;
    static std::string Name() { return "Rectangle"; }
    static void Read(const Data& from, Rectangle& to, Linker*) { detail::ReadNumbers(from, &to.x, 4, "x, y, width, height"); }
    static Data Write(const Rectangle& from) { return detail::WriteNumbers(&from.x, 4); }
};

template <class T> struct Codec<std::vector<T>> {
    static constexpr ValueKind kind = ValueKind::List;
    static std::string Name() { return "list of " + ValueOf<T>().name; }
    static const ValueType* Element() { return &ValueOf<T>(); }
    static void Read(const Data& from, std::vector<T>& to, Linker* linker) {
        if (!from.IsList() && !from.IsNull()) detail::WrongKind(from, "a list");
        to.clear();
        for (const Data& item : from.Items()) {
            T value{};
            ValueOf<T>().read(item, &value, linker);
            to.push_back(std::move(value));
        }
    }
    static Data Write(const std::vector<T>& from) {
        Data::List list;
        for (const T& item : from) list.push_back(ValueOf<T>().write(&item));
        return list;
    }
    static void Each(const std::vector<T>& from, const ValueType::Visitor& visit) {
        for (const T& item : from) visit("", &item);
    }
    static void Add(std::vector<T>& to, const std::string&, void* item) {
        to.push_back(std::move(*static_cast<T*>(item)));
    }
    static void Copy(const std::vector<T>& from, std::vector<T>& to, Linker* linker) {
        to.clear();
        for (const T& item : from) {
            T value{};
            ValueOf<T>().copy(&item, &value, linker);
            to.push_back(std::move(value));
        }
    }
};

namespace detail {
template <class Map, class T> struct MapCodec {    // for maps whose keys are strings
    static constexpr ValueKind kind = ValueKind::Map;
    static std::string Name() { return "map of " + ValueOf<T>().name; }
    static const ValueType* Element() { return &ValueOf<T>(); }
    static void Read(const Data& from, Map& to, Linker* linker) {
        if (!from.IsMap() && !from.IsNull()) detail::WrongKind(from, "a map");
        to = {};
        for (const auto& [key, item] : from.Members()) ValueOf<T>().read(item, &to[key], linker);
    }
    static Data Write(const Map& from) {
        Data::Map map;
        for (const auto& [key, item] : from) map.emplace_back(key, ValueOf<T>().write(&item));
        return map;
    }
    static void Each(const Map& from, const ValueType::Visitor& visit) {
        for (const auto& [key, item] : from) visit(key, &item);
    }
    static void Add(Map& to, const std::string& key, void* item) { to[key] = std::move(*static_cast<T*>(item)); }
    static void Copy(const Map& from, Map& to, Linker* linker) {
        to = {};
        for (const auto& [key, item] : from) ValueOf<T>().copy(&item, &to[key], linker);
    }
};
}  // namespace detail
template <class T> struct Codec<std::map<std::string, T>> : detail::MapCodec<std::map<std::string, T>, T> {};

template <class T>
const ValueType& ValueOf() {
    using Coder = Codec<T>;
    static const ValueType type = [] {
        ValueType t;
        t.name = Coder::Name();
        t.kind = Coder::kind;
        t.id = &typeid(T);
        if constexpr (requires { Coder::Info(); }) t.info = []() -> const TypeInfo* { return &Coder::Info(); };
        if constexpr (requires { Coder::Element(); }) t.element = &Coder::Element;
        if constexpr (requires(const Data& d, T& v) { Coder::Read(d, v, nullptr); })
            t.read = [](const Data& from, void* to, Linker* linker) { Coder::Read(from, *static_cast<T*>(to), linker); };
        if constexpr (requires(const T& v) { Coder::Write(v); })
            t.write = [](const void* from) { return Coder::Write(*static_cast<const T*>(from)); };
        if constexpr (requires(const T& a, T& b) { Coder::Copy(a, b, nullptr); })
            t.copy = [](const void* from, void* to, Linker* linker) {
                Coder::Copy(*static_cast<const T*>(from), *static_cast<T*>(to), linker);
            };
        else if constexpr (std::is_copy_assignable_v<T>)
            t.copy = [](const void* from, void* to, Linker*) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
        if constexpr (requires { &Coder::Each; }) {
            t.each = [](const void* from, const ValueType::Visitor& visit) { Coder::Each(*static_cast<const T*>(from), visit); };
            t.add = [](void* to, const std::string& name, void* item) { Coder::Add(*static_cast<T*>(to), name, item); };
        }
        if constexpr (requires { &Coder::ToAsset; }) {
            t.toAsset = [](const void* from) { return Coder::ToAsset(*static_cast<const T*>(from)); };
            t.fromAsset = [](const std::shared_ptr<Asset>& from, void* to) { return Coder::FromAsset(from, *static_cast<T*>(to)); };
        }
        if constexpr (std::default_initializable<T>)
            t.make = []() -> std::shared_ptr<void> { return std::make_shared<T>(); };
        return t;
    }();
    return type;
}

}  // namespace engine
