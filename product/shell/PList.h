#pragma once

#include <cstdint>
#include <iosfwd>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace quillo {

// A property list, kept as XML.
class PList {
public:
    struct Value;
    using Nested = std::shared_ptr<PList>;
    using Array = std::vector<Value>;
    struct Value : std::variant<std::string, int, float, bool, Nested, Array> {
        using variant::variant;
    };
    std::map<std::string, Value> values;

    // Replaces what was there by what the XML says; throws what is wrong.
    void Load(const std::vector<uint8_t>& bytes) { Read({reinterpret_cast<const char*>(bytes.data()), bytes.size()}); }
    void Load(const std::string& path);
    void Load(std::istream& stream);
    void Save(const std::string& path) const;

    // The value at a way through nested lists, "menu/title"; throws when there is none or it is of another kind.
    template <class T> const T& GetValue(std::string_view path) const { return std::get<T>(At(path)); }
    std::string ToString() const;

private:
    void Read(std::string_view xml);
    const Value& At(std::string_view path) const;
    static void Write(std::string& to, const Value& value, int level);
    void Write(std::string& to, int level) const;
};

}  // namespace quillo
