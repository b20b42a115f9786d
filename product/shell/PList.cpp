#include "shell/PList.h"

#include <istream>
#include <iterator>
#include <pugixml.hpp>

#include "base/Error.h"
#include "base/Files.h"
#include "base/Text.h"

namespace quillo {
namespace {

using engine::FormatException;

template <class Number> Number ReadNumber(const std::string& text) {
    Number value = 0;
    if (!engine::ParseNumber(text, value)) throw FormatException("no number: " + text);
    return value;
}

void ReadPairs(const pugi::xml_node& dict, PList& to);

PList::Value ReadValue(const pugi::xml_node& from) {
    std::string name = from.name(), text = from.text().get();
    if (name == "string") return text;
    if (name == "integer") return int(ReadNumber<int64_t>(text));
    if (name == "real") return float(ReadNumber<double>(text));
    if (name == "true" || name == "false") return name == "true";
    if (name == "dict") {
        auto nested = std::make_shared<PList>();
        ReadPairs(from, *nested);
        return nested;
    }
    if (name == "array") {
        PList::Array all;
        for (const pugi::xml_node& item : from.children()) all.push_back(ReadValue(item));
        return all;
    }
    throw FormatException("Unsupported");
}

void ReadPairs(const pugi::xml_node& dict, PList& to) {
    for (pugi::xml_node key = dict.first_child(); key; key = key.next_sibling()) {
        std::string name = key.text().get();
        key = key.next_sibling();
        if (!key) throw FormatException("a key without a value: " + name);
        to.values[name] = ReadValue(key);
    }
}

std::string Escaped(const std::string& text) {
    std::string safe;
    for (char c : text)
        if (c == '&') safe += "&amp;";
        else if (c == '<') safe += "&lt;";
        else if (c == '>') safe += "&gt;";
        else safe += c;
    return safe;
}

}  // namespace

void PList::Load(const std::string& path) { Read(engine::ReadFile(path)); }
void PList::Load(std::istream& stream) { Read(std::string(std::istreambuf_iterator<char>(stream), {})); }
void PList::Save(const std::string& path) const {
    if (!engine::WriteFile(path, ToString())) throw engine::IOException("cannot write " + path);
}

void PList::Read(std::string_view xml) {
    values.clear();
    pugi::xml_document document;
    pugi::xml_parse_result result = document.load_buffer(xml.data(), xml.size());
    if (!result) throw FormatException(result.description());
    pugi::xml_node dict = document.child("plist").child("dict");
    if (!dict) throw FormatException("no property list");
    ReadPairs(dict, *this);
}

const PList::Value& PList::At(std::string_view path) const {
    size_t slash = path.find('/');
    auto found = values.find(std::string(path.substr(0, slash)));
    if (found == values.end()) throw engine::ArgumentException("there is no " + std::string(path));
    return slash == std::string_view::npos ? found->second : std::get<Nested>(found->second)->At(path.substr(slash + 1));
}

void PList::Write(std::string& to, const Value& value, int level) {
    std::string margin(size_t(level) * 4, ' ');
    if (auto nested = std::get_if<Nested>(&value)) return (*nested)->Write(to, level);
    if (auto all = std::get_if<Array>(&value)) {
        to += margin + "<array>\n";
        for (const Value& item : *all) Write(to, item, level + 1);
        to += margin + "</array>\n";
        return;
    }
    to += margin;
    if (auto text = std::get_if<std::string>(&value)) to += "<string>" + Escaped(*text) + "</string>";
    else if (auto whole = std::get_if<int>(&value)) to += "<integer>" + std::to_string(*whole) + "</integer>";
    else if (auto real = std::get_if<float>(&value)) to += "<real>" + engine::ToText(*real) + "</real>";
    else to += std::get<bool>(value) ? "<true/>" : "<false/>";
    to += '\n';
}

void PList::Write(std::string& to, int level) const {
    std::string margin(size_t(level) * 4, ' ');
    to += margin + "<dict>\n";
    for (const auto& [key, value] : values) {
        to += margin + "    <key>" + Escaped(key) + "</key>\n";
        Write(to, value, level + 1);
    }
    to += margin + "</dict>\n";
}

std::string PList::ToString() const {
    std::string text = "<!DOCTYPE plist PUBLIC \"-//Apple//DTD PLIST 1.0//EN\" \"http://www.apple.com/DTDs/PropertyList-1.0.dtd\">\n"
                       "<plist version=\"1.0\">\n";
    Write(text, 0);
    return text + "</plist>\n";
}

}  // namespace quillo
