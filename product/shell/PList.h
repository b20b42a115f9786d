#pragma once

#include <cstdint>
#include <iosfwd>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "core/QLJsonObject.h"

namespace quillo {

// Named values in Apple's format for settings, the XML property list (.plist).
class PList {
public:
    struct Value;
    using Nested = std::shared_ptr<PList>;
    using Array = std::vector<Value>;
    struct Value : std::variant<std::string, int, float, bool, Nested, Array> {
        using variant::variant;
    };
    std::map<std::string, Value> values;

    // Replaces all values by those of the XML; throws if the XML is invalid.
    void Load(const std::vector<uint8_t>& bytes) { Read({reinterpret_cast<const char*>(bytes.data()), bytes.size()}); }
    void Load(const std::string& path);
    void Load(std::istream& stream);
    void Save(const std::string& path) const;

    // Returns the value at a path through nested lists, such as "menu/title", converted to T. Throws if it is missing or
    // cannot be converted.
    template <class T> T GetValue(std::string_view path) const {
        if constexpr (std::same_as<T, Nested> || std::same_as<T, Array>) return std::get<T>(At(path));
        else return Plain(At(path)).To(ValueOf<T>()).template To<T>();
    }
    std::string ToString() const;

private:
    void Read(std::string_view xml);
    const Value& At(std::string_view path) const;
    static QLJsonObject Plain(const Value& value);    // converts a text, number or bool to JSON
};

}  // namespace quillo
