#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace quillo {

// A property list, read from its XML text.
class PList {
public:
    struct Value;
    using Nested = std::shared_ptr<PList>;
    using Array = std::vector<Value>;
    struct Value : std::variant<std::string, int, float, bool, Nested, Array> {
        using variant::variant;
    };
    std::map<std::string, Value> values;

    void Load(std::string_view xml);    // replaces what was there; throws what is wrong
    // The value at a way through nested lists, "menu/title"; throws when there is none or it is of another kind.
    template <class T> const T& GetValue(std::string_view path) const { return std::get<T>(At(path)); }
    std::string ToString() const;

private:
    const Value& At(std::string_view path) const;
    static void Write(std::string& to, const Value& value, int level);
    void Write(std::string& to, int level) const;
};

}  // namespace quillo
