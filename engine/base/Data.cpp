#include "base/Data.h"

#include <algorithm>

namespace engine {
namespace {

const Data Nothing;

template <class Map>
auto* FindIn(Map& map, std::string_view name) {
    auto found = std::find_if(map.begin(), map.end(), [&](auto& member) { return member.first == name; });
    return found == map.end() ? nullptr : &found->second;
}

}  // namespace

bool Data::Bool(bool otherwise) const {
    auto held = std::get_if<bool>(&value);
    return held ? *held : otherwise;
}

int64_t Data::Integer(int64_t otherwise) const {
    if (auto held = std::get_if<int64_t>(&value)) return *held;
    if (auto held = std::get_if<double>(&value); held && *held > -9e18 && *held < 9e18) return int64_t(*held);
    return otherwise;
}

double Data::Number(double otherwise) const {
    if (auto held = std::get_if<double>(&value)) return *held;
    if (auto held = std::get_if<int64_t>(&value)) return double(*held);
    if (IsHuge()) return double(Huge());
    return otherwise;
}

const std::string& Data::Text() const {
    static const std::string empty;
    auto held = std::get_if<std::string>(&value);
    return held ? *held : empty;
}

const Data::List& Data::Items() const {
    static const List empty;
    auto held = std::get_if<List>(&value);
    return held ? *held : empty;
}

const Data::Map& Data::Members() const {
    static const Map empty;
    auto held = std::get_if<Map>(&value);
    return held ? *held : empty;
}

const Data* Data::Find(std::string_view name) const { return FindIn(Members(), name); }

const Data& Data::operator[](std::string_view name) const {
    const Data* found = Find(name);
    return found ? *found : Nothing;
}

const Data& Data::operator[](size_t index) const { return index < Items().size() ? Items()[index] : Nothing; }

Data::List& Data::Items() {
    if (!IsList()) value = List();
    return std::get<List>(value);
}

Data::Map& Data::Members() {
    if (!IsMap()) value = Map();
    return std::get<Map>(value);
}

Data* Data::Find(std::string_view name) { return IsMap() ? FindIn(Members(), name) : nullptr; }

Data& Data::Set(std::string_view name, Data member) {
    if (Data* found = FindIn(Members(), name)) return *found = std::move(member);
    return Members().emplace_back(std::string(name), std::move(member)).second;
}

Data& Data::Add(Data item) { return Items().emplace_back(std::move(item)); }

void Data::Remove(std::string_view name) {
    std::erase_if(Members(), [&](auto& member) { return member.first == name; });
}

}  // namespace engine
