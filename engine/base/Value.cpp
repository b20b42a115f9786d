#include "base/Value.h"

#include <fmt/format.h>

#include "base/Text.h"

namespace engine {

Any Any::Read(const Data& from, const ValueType& type) {
    if (!type.read || !type.make) throw ArgumentException("a value of type " + type.name + " cannot be read from data");
    std::shared_ptr<void> value = type.make();
    type.read(from, value.get(), nullptr);
    return Any(value, type);
}

std::string Any::Text() const {
    if (IsNull()) return "null";
    return type->write ? ToText(type->write(value.get())) : type->name;
}

std::string ToText(const Data& data) {
    if (data.IsText()) return data.Text();
    if (data.IsBool()) return data.Bool() ? "true" : "false";
    if (data.IsInteger()) return std::to_string(data.Integer());
    if (data.IsHuge()) return std::to_string(data.Huge());
    if (data.IsNumber()) return ToText(data.Number());
    std::string text;
    for (const Data& item : data.Items()) text += (text.empty() ? "" : ", ") + ToText(item);
    for (const auto& [name, member] : data.Members()) text += (text.empty() ? "" : ", ") + name + ": " + ToText(member);
    return data.IsList() ? "[" + text + "]" : data.IsMap() ? "{" + text + "}" : "";
}

namespace detail {

void WrongKind(const Data& data, const char* wanted) {
    throw FormatException(fmt::format("\"{}\" is not {}", ToText(data), wanted));
}

void ReadNumbers(const Data& from, float* to, int count, const char* wanted) {
    if (int(from.Items().size()) != count) WrongKind(from, wanted);
    for (int i = 0; i < count; i++) {
        if (!from[i].IsNumber()) WrongKind(from, wanted);
        to[i] = float(from[i].Number());
    }
}

Data WriteNumber(float from) {
    double number = from;
    ParseNumber(ToText(from), number);
    return number;
}

Data WriteNumbers(const float* from, int count) {
    Data::List list;
    for (int i = 0; i < count; i++) list.push_back(WriteNumber(from[i]));
    return list;
}

}  // namespace detail

void Codec<char16_t>::Read(const Data& from, char16_t& to, Linker*) {
    std::u32string characters = FromUtf8(from.Text());
    if (from.IsNull() || from.IsInteger()) characters = {char32_t(from.Integer())};
    if (characters.size() != 1 || characters[0] > 0xFFFF) detail::WrongKind(from, "a single character");
    to = char16_t(characters[0]);
}
Data Codec<char16_t>::Write(char16_t from) { return ToUtf8(std::u32string(1, from)); }

void Codec<Colour>::Read(const Data& from, Colour& to, Linker*) {
    std::string_view text = from.Text();
    if (text.starts_with('#')) text.remove_prefix(1);
    float* channels[] = {&to.r, &to.g, &to.b, &to.a};
    to.a = 1;
    if (text.size() != 6 && text.size() != 8) detail::WrongKind(from, "a colour like \"#ffd080\"");
    for (size_t i = 0; i < text.size(); i += 2) {
        int byte = 0;
        for (char c : text.substr(i, 2)) {
            int digit = c >= '0' && c <= '9' ? c - '0' : (c | 32) >= 'a' && (c | 32) <= 'f' ? (c | 32) - 'a' + 10 : -1;
            if (digit < 0) detail::WrongKind(from, "a colour like \"#ffd080\"");
            byte = byte * 16 + digit;
        }
        *channels[i / 2] = float(byte) / 255;
    }
}

Data Codec<Colour>::Write(const Colour& c) {
    auto byte = [](float channel) { return int(Clamp01(channel) * 255 + 0.5f); };
    std::string text = fmt::format("#{:02x}{:02x}{:02x}", byte(c.r), byte(c.g), byte(c.b));
    return c.a >= 1 ? text : text + fmt::format("{:02x}", byte(c.a));
}

}  // namespace engine
