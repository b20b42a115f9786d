#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace engine {

// A tree of plain values: the content of a scene file, a table or a saved record, before it is converted to C++ types.
// Maps keep the order of the file. The operator [] returns a null value for a missing member or item, so data["a"]["b"] is
// always allowed.
class Data {
public:
    using List = std::vector<Data>;
    using Map = std::vector<std::pair<std::string, Data>>;

    Data() = default;
    Data(bool value) : value(value) {}
    Data(int value) : value(int64_t(value)) {}
    Data(int64_t value) : value(value) {}
    Data(uint64_t number) {
        if (number <= uint64_t(INT64_MAX)) value = int64_t(number);
        else value = number;
    }
    Data(double value) : value(value) {}
    Data(std::string text) : value(std::move(text)) {}
    Data(std::string_view text) : value(std::string(text)) {}
    Data(const char* text) : value(std::string(text)) {}
    Data(List list) : value(std::move(list)) {}
    Data(Map map) : value(std::move(map)) {}

    bool IsNull() const { return value.index() == 0; }
    bool IsBool() const { return std::holds_alternative<bool>(value); }
    bool IsInteger() const { return std::holds_alternative<int64_t>(value); }
    bool IsHuge() const { return std::holds_alternative<uint64_t>(value); }    // an integer too large for Integer()
    bool IsNumber() const { return IsInteger() || IsHuge() || std::holds_alternative<double>(value); }
    bool IsText() const { return std::holds_alternative<std::string>(value); }
    bool IsList() const { return std::holds_alternative<List>(value); }
    bool IsMap() const { return std::holds_alternative<Map>(value); }

    // Return the value, or `otherwise` if it is of another type. Numbers are converted: Integer() of 2.7 is 2.
    bool Bool(bool otherwise = false) const;
    int64_t Integer(int64_t otherwise = 0) const;
    uint64_t Huge() const { return IsHuge() ? std::get<uint64_t>(value) : 0; }    // 0 unless IsHuge()
    double Number(double otherwise = 0) const;
    const std::string& Text() const;    // "" if not a text

    const List& Items() const;          // empty if not a list
    const Map& Members() const;         // empty if not a map
    size_t Size() const { return IsList() ? Items().size() : Members().size(); }
    const Data& operator[](std::string_view name) const;
    const Data& operator[](size_t index) const;
    bool Has(std::string_view name) const { return Find(name) != nullptr; }
    const Data* Find(std::string_view name) const;

    // For changing a map (Set, Remove, Members) or a list (Add, Items). If this value is of another type, these functions first
    // replace it by an empty map or list.
    Data& Set(std::string_view name, Data value);    // returns the member
    Data& Add(Data value);                           // returns the new item
    void Remove(std::string_view name);
    Data* Find(std::string_view name);               // null if this is not a map, or has no such member
    List& Items();
    Map& Members();

    bool operator==(const Data& other) const { return value == other.value; }

    int line = 0;           // line number in the source file, for error messages; 0 if code has built the value
    bool isJson = false;    // true: the text is JSON code, which the JSON writer QLJson copies instead of quoting it

private:
    std::variant<std::monostate, bool, int64_t, uint64_t, double, std::string, List, Map> value;
};

}  // namespace engine
