/*
 * Converts property lists between XML text and a tree of PList values. Loading goes through Read,
 * which parses the XML and lets ReadPairs and ReadValue call each other down the nested dicts and
 * arrays. Saving goes through ToString, where WritePairs and WriteValue do the reverse. GetValue
 * finds a value with At and converts the simple kinds through Plain.
 */
#include "shell/PList.h"

#include <istream>
#include <iterator>
#include <pugixml.hpp>
#include <sstream>

#include "base/Error.h"
#include "base/Files.h"
#include "base/Text.h"

namespace quillo {
namespace {

using engine::FormatException;

template <class Number> Number ReadNumber(const std::string& text) {
    Number value = 0;
    if (!engine::ParseNumber(text, value)) throw FormatException("not a number: " + text);
    return value;
}

void ReadPairs(const pugi::xml_node& dict, PList& to);

PList::Value ReadValue(const pugi::xml_node& from) {
    std::string name = from.name(), text = from.text().get();
    if (name == "string") return text;
    if (name == "integer") {
        // Reads 64 bits first so that too large a number is noticed: 2147483648 becomes
        // -2147483648 as an int, differs from whole and is refused.
        int64_t whole = ReadNumber<int64_t>(text);
        if (whole != int(whole)) throw FormatException("an integer must fit into 32 bits: " + text);
        return int(whole);
    }
    if (name == "real") return float(ReadNumber<double>(text));
    if (name == "true" || name == "false") return name == "true";
    if (name == "dict") {
        auto nested = std::make_shared<PList>();
        ReadPairs(from, *nested);
        return nested;
    }
    if (name == "array") {
        PList::Array all;
        // The query selects child elements only, so comments and the spaces between tags are
        // skipped.
        for (const pugi::xpath_node& item : from.select_nodes("*")) all.push_back(ReadValue(item.node()));
        return all;
    }
    throw FormatException("Unsupported");
}

void ReadPairs(const pugi::xml_node& dict, PList& to) {
    const pugi::xpath_node_set elements = dict.select_nodes("*");
    // Keys and values alternate: elements 0 and 1 form the first pair, 2 and 3 the next. With
    // three elements, the key at index 2 has no partner and the function throws.
    for (size_t i = 0; i < elements.size(); i += 2) {
        std::string name = elements[i].node().text().get();
        if (i + 1 == elements.size()) throw FormatException("no value for the key " + name);
        // A repeated key keeps its last value.
        to.values[name] = ReadValue(elements[i + 1].node());
    }
}

void WritePairs(const PList& from, pugi::xml_node to);

// Adds one element whose name tells the type. A bool becomes an empty element named true or false,
// which is the form ReadValue expects.
void WriteValue(const PList::Value& value, pugi::xml_node to) {
    auto add = [&](const char* name) { return to.append_child(name); };
    if (auto text = std::get_if<std::string>(&value)) add("string").text() = text->c_str();
    else if (auto whole = std::get_if<int>(&value)) add("integer").text() = *whole;
    else if (auto real = std::get_if<float>(&value)) add("real").text() = engine::ToText(*real).c_str();
    else if (auto truth = std::get_if<bool>(&value)) add(*truth ? "true" : "false");
    else if (auto nested = std::get_if<PList::Nested>(&value)) WritePairs(**nested, add("dict"));
    else for (pugi::xml_node array = add("array"); const PList::Value& item : std::get<PList::Array>(value)) WriteValue(item, array);
}

void WritePairs(const PList& from, pugi::xml_node to) {
    // The map is sorted, so keys are written in sorted order and not in that of a loaded file.
    for (const auto& [key, value] : from.values) {
        to.append_child("key").text() = key.c_str();
        WriteValue(value, to);
    }
}

}  // namespace

void PList::Load(const std::string& path) { Read(engine::ReadFile(path)); }
void PList::Load(std::istream& stream) { Read(std::string(std::istreambuf_iterator<char>(stream), {})); }
void PList::Save(const std::string& path) const {
    if (!engine::WriteFile(path, ToString())) throw engine::IOException("cannot write " + path);
}

void PList::Read(std::string_view xml) {
    // Cleared before parsing, so a failed load loses the old values, and a failure halfway leaves
    // the pairs read so far.
    values.clear();
    pugi::xml_document document;
    // By default pugixml drops text that is only white space. This option keeps it where it is an
    // element's sole content, so a string of one space survives.
    constexpr unsigned keepSpaces = pugi::parse_default | pugi::parse_ws_pcdata_single;
    pugi::xml_parse_result result = document.load_buffer(xml.data(), xml.size(), keepSpaces);
    if (!result) throw FormatException(result.description());
    pugi::xml_node dict = document.child("plist").child("dict");
    if (!dict) throw FormatException("the XML must contain a <plist> with a <dict>");
    ReadPairs(dict, *this);
}

const PList::Value& PList::At(std::string_view path) const {
    // For "menu/title", slash is 4: "menu" is looked up here and "title" in the nested list.
    // Without a slash, substr takes the whole path. A step into a value that is not a nested list
    // throws bad_variant_access.
    size_t slash = path.find('/');
    auto found = values.find(std::string(path.substr(0, slash)));
    if (found == values.end()) throw engine::ArgumentException("the property list has no value at " + std::string(path));
    return slash == std::string_view::npos ? found->second : std::get<Nested>(found->second)->At(path.substr(slash + 1));
}

QLJsonObject PList::Plain(const Value& value) {
    if (auto text = std::get_if<std::string>(&value)) return *text;
    if (auto whole = std::get_if<int>(&value)) return *whole;
    if (auto real = std::get_if<float>(&value)) return *real;
    // For a nested list or an array this get throws, since neither has a plain form.
    return std::get<bool>(value);
}

std::string PList::ToString() const {
    pugi::xml_document document;
    document.append_child(pugi::node_doctype).set_value(
        "plist PUBLIC \"-//Apple//DTD PLIST 1.0//EN\" \"http://www.apple.com/DTDs/PropertyList-1.0.dtd\"");
    pugi::xml_node list = document.append_child("plist");
    list.append_attribute("version") = "1.0";
    WritePairs(*this, list.append_child("dict"));
    std::ostringstream text;
    document.save(text, "    ", pugi::format_default | pugi::format_no_declaration, pugi::encoding_utf8);
    return engine::Replace(text.str(), "\r", "&#13;");    // else a reader takes it for a part of a line break
}

}  // namespace quillo
