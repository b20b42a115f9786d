#include "core/QLJson.h"

#include <fmt/format.h>

#include <charconv>
#include <cmath>
#include <unordered_map>

#include "base/Text.h"
#include "core/ULog.h"

namespace quillo {
namespace {

// Each level of brackets costs several nested calls, so this limits stack use: the 513th open
// level throws.
constexpr int DeepestNesting = 512;
constexpr std::string_view WordBreaks = "{}[],:\"";
// The two strings are paired by index: a character of Escaped is written as a backslash and the
// letter at the same place in EscapeLetters, so both must change together.
constexpr std::string_view Escaped = "\"\\\b\f\n\r\t", EscapeLetters = "\"\\bfnrt";

// How many bytes of white space the text begins with: 0 for none.
size_t SpaceAt(std::string_view text) {
    if (text.empty()) return 0;
    if (uint8_t(text[0]) < 0x80) return text[0] == ' ' || (text[0] >= '\t' && text[0] <= '\r');
    constexpr std::u32string_view spaces = U"\x85\xA0\u1680\u2000\u2001\u2002\u2003\u2004\u2005\u2006\u2007\u2008\u2009\u200A"
                                           U"\u2028\u2029\u202F\u205F\u3000";
    char32_t sign = FromUtf8(text.substr(0, 3)).front();
    return spaces.find(sign) == spaces.npos ? 0 : sign < 0x800 ? 2 : 3;
}

class Reader {
public:
    explicit Reader(std::string_view json) : json(json) {}
    Data Parse() { return json.empty() ? Data() : Value(NextToken()); }

private:
    enum class Token { None, CurlyOpen, CurlyClose, SquaredOpen, SquaredClose, Colon, Comma, String, Number, True, False, Null };

    Token NextToken();
    std::string_view Word();
    char Take();

    Data Value(Token token);    // null if invalid
    Data Object();
    Data Array();
    Data Number();
    std::string String();
    char32_t Sign();
    uint16_t Unit();

    std::string_view json;    // the unread rest
    int depth = 0;
};

// Consumes closing brackets, commas and words. Other tokens are consumed by their own readers.
Reader::Token Reader::NextToken() {
    // An empty rest throws, but a rest of white space alone becomes None below: "[1" throws, "[1 "
    // gives null.
    if (json.empty()) {
        IndexOutOfRangeException error("the JSON text ends within a value");
        ULog::Info("Wrong char index:-1");
        ULog::Exception(error);
        throw error;
    }
    while (size_t space = SpaceAt(json)) json.remove_prefix(space);
    if (json.empty()) return Token::None;
    // Opening brackets, strings and numbers are only looked at, because their readers start from
    // the first byte. A colon stays too, so Object has to take it itself.
    switch (json.front()) {
        case '{': return Token::CurlyOpen;
        case '[': return Token::SquaredOpen;
        case '"': return Token::String;
        case ':': return Token::Colon;
        case '}': return Take(), Token::CurlyClose;
        case ']': return Take(), Token::SquaredClose;
        case ',': return Take(), Token::Comma;
    }
    if (json.front() == '-' || (json.front() >= '0' && json.front() <= '9')) return Token::Number;
    std::string_view word = Word();
    return word == "true" ? Token::True : word == "false" ? Token::False : word == "null" ? Token::Null : Token::None;
}

std::string_view Reader::Word() {
    std::string_view word = json;
    while (!json.empty() && !SpaceAt(json) && WordBreaks.find(json.front()) == WordBreaks.npos) json.remove_prefix(1);
    return word.substr(0, word.size() - json.size());
}

char Reader::Take() {
    if (json.empty()) throw IndexOutOfRangeException("the JSON text ends within a value");
    char next = json.front();
    json.remove_prefix(1);
    return next;
}

Data Reader::Value(Token token) {
    switch (token) {
        case Token::CurlyOpen:
        case Token::SquaredOpen: {
            if (++depth > DeepestNesting) throw FormatException("the JSON text is nested too deeply");
            Data value = token == Token::CurlyOpen ? Object() : Array();
            depth--;
            return value;
        }
        case Token::String: return String();
        case Token::Number: return Number();
        case Token::True: return true;
        case Token::False: return false;
        default: return {};
    }
}

Data Reader::Object() {
    Data::Map members;
    // Maps a name to its index in `members`, so a repeated name replaces the value at its first
    // place: {"a":1,"b":2,"a":3} gives a = 3, b = 2.
    std::unordered_map<std::string, size_t> places;
    Take();
    for (;;) {
        Token token = NextToken();
        if (token == Token::None) return {};
        if (token == Token::Comma) continue;
        if (token == Token::CurlyClose) return members;
        std::string name = String();
        if (NextToken() != Token::Colon) return {};
        Take();
        Data value = Value(NextToken());
        auto [known, isNew] = places.try_emplace(name, members.size());
        if (isNew) members.emplace_back(std::move(name), std::move(value));
        else members[known->second].second = std::move(value);
    }
}

// Commas are skipped wherever they stand, so "[1 2,,3,]" has three items. A stray "}" counts as a
// null item, whereas a colon or an unknown word makes the whole list null.
Data Reader::Array() {
    Data::List items;
    Take();
    for (;;) {
        Token token = NextToken();
        if (token == Token::None || token == Token::Colon) return {};
        if (token == Token::Comma) continue;
        if (token == Token::SquaredClose) return items;
        items.push_back(Value(token));
    }
}

// Integers too large for 64 bits become floats. Invalid numbers become 0.
Data Reader::Number() {
    std::string_view word = Word();
    int64_t whole = 0;
    // Integers are tried first, because a double is exact for all whole numbers only up to 2^53.
    // The unsigned try adds the range from 2^63 to 2^64 - 1.
    if (ParseNumber(word, whole)) return whole;
    uint64_t huge = 0;
    if (ParseNumber(word, huge)) return huge;
    double number = 0;
    if (ParseNumber(word, number) && std::isfinite(number)) return number;
    return word.find('.') == word.npos ? Data(0) : Data(0.0);
}

// Raw line breaks and other control characters are kept. Without a closing quote the text runs to
// the end of the input; inside an object or array, the following NextToken then throws. An unknown
// escape such as \q is dropped entirely.
std::string Reader::String() {
    std::string text;
    Take();    // the quote
    while (!json.empty()) {
        char next = Take();
        if (next == '"') break;
        if (next != '\\') {
            text += next;
            continue;
        }
        if (json.empty()) break;
        char letter = Take();
        if (letter == 'u') AppendUtf8(text, Sign());
        else if (letter == '/') text += letter;
        else if (size_t at = EscapeLetters.find(letter); at != EscapeLetters.npos) text += Escaped[at];
        else while (!json.empty() && (json.front() & 0xC0) == 0x80) Take();    // drops the whole character
    }
    return text;
}

// A character beyond 16 bits is written as two halves, "\ud83d\ude00".
char32_t Reader::Sign() {
    char32_t sign = Unit();
    if (sign < 0xD800 || sign >= 0xDC00 || !json.starts_with("\\u")) return sign;
    std::string_view before = json;
    json.remove_prefix(2);
    char32_t low = Unit();
    // For the halves 0xD83D and 0xDE00 this is 0x10000 + (0x3D << 10) + 0x200 = 0x1F600.
    if (low >= 0xDC00 && low < 0xE000) return 0x10000 + ((sign - 0xD800) << 10) + (low - 0xDC00);
    // The second escape is no low half, so it is given back and read again as a character of its
    // own.
    json = before;
    return sign;
}

uint16_t Reader::Unit() {
    if (json.size() < 4) throw IndexOutOfRangeException("the JSON text ends within an escaped character");
    uint16_t unit = 0;
    if (std::from_chars(json.data(), json.data() + 4, unit, 16).ptr != json.data() + 4)
        throw FormatException(fmt::format("\\u needs four hexadecimal digits, not {}", json.substr(0, 4)));
    json.remove_prefix(4);
    return unit;
}

class Writer {
public:
    std::string builder;

    void SerializeValue(const Data& value);

private:
    void SerializeString(std::string_view text);
    void SerializeNumber(double number);
};

void Writer::SerializeValue(const Data& value) {
    auto all = [&](char open, const auto& items, char close, auto write) {
        builder += open;
        for (const auto& item : items) {
            if (&item != &items.front()) builder += ',';
            write(item);
        }
        builder += close;
    };
    // The order of the tests matters. Integers come before the general number case, which would
    // add ".0", and isJson comes before IsText, because such a value holds finished JSON that must
    // not be quoted.
    if (value.IsNull()) builder += "null";
    else if (value.IsBool()) builder += value.Bool() ? "true" : "false";
    else if (value.IsInteger() || value.IsHuge()) builder += ToText(value);
    else if (value.IsNumber()) SerializeNumber(value.Number());
    else if (value.isJson) builder += value.Text();
    else if (value.IsText()) SerializeString(value.Text());
    else if (value.IsList()) all('[', value.Items(), ']', [&](const Data& item) { SerializeValue(item); });
    else all('{', value.Members(), '}', [&](const auto& member) {
        SerializeString(member.first);
        builder += ':';
        SerializeValue(member.second);
    });
}

void Writer::SerializeString(std::string_view text) {
    builder += '"';
    for (char32_t sign : FromUtf8(text)) {
        // char(sign) keeps only the low byte, so without the test for 0x80, U+0122 would pass for
        // a quote (0x22).
        if (size_t at = Escaped.find(char(sign)); sign < 0x80 && at != Escaped.npos) builder += {'\\', EscapeLetters[at]};
        else if (sign >= ' ' && sign <= '~') builder += char(sign);
        else if (sign < 0x10000) builder += fmt::format("\\u{:04x}", uint32_t(sign));
        else builder += fmt::format("\\u{:04x}\\u{:04x}", 0xD7C0 + (sign >> 10), 0xDC00 + (sign & 0x3FF));
    }
    builder += '"';
}

// Always with a point, so that it is read as a float again: 1.0.
void Writer::SerializeNumber(double number) {
    if (!std::isfinite(number)) {    // not possible in JSON
        builder += "null";
        return;
    }
    // 15 digits give the short form, 0.1. 17 digits restore any finite double, and are used only
    // if reading back shows a difference, as for 0.1 + 0.2.
    std::string text = fmt::format("{:.15g}", number);
    double back = 0;
    if (!ParseNumber(text, back) || back != number) text = fmt::format("{:.17g}", number);
    // The point goes before an exponent: "1e+20" becomes "1.0e+20".
    if (text.find('.') == text.npos) text.insert(std::min(text.find('e'), text.size()), ".0");
    builder += text;
}

}  // namespace

Data QLJsonParser::Parse(std::string_view jsonString) { return Reader(jsonString).Parse(); }

std::string QLJson::Serialize(const QLJsonObject& obj) {
    Writer writer;
    writer.SerializeValue(obj.Raw());
    return writer.builder;
}

}  // namespace quillo
