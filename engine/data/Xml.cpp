#include "data/Xml.h"

#include <pugixml.hpp>

#include "base/Collections.h"
#include "base/Text.h"
#include "data/ObjectStream.h"

namespace engine {
namespace {

std::string NameOf(const ValueType& type) {
    switch (type.kind) {
        case ValueKind::Text: return "string";
        case ValueKind::Bool: return "boolean";
        case ValueKind::List:
        case ValueKind::Map: {
            std::string item = NameOf(*type.element());
            if (item[0] >= 'a' && item[0] <= 'z') item[0] += 'A' - 'a';
            return (type.kind == ValueKind::Map ? "MapOf" : "ArrayOf") + item;
        }
        default: return type.name;
    }
}

bool IsText(const ValueType& type) {
    switch (type.kind) {
        case ValueKind::Bool:
        case ValueKind::Integer:
        case ValueKind::Number:
        case ValueKind::Text:
        case ValueKind::Enumeration: return true;
        default: return *type.id == typeid(char16_t);
    }
}

bool IsShared(const FieldInfo& field) {
    return field.isPublic && !field.isStatic && !field.ignored && (!field.property || (field.get && field.set));
}

std::string TextOf(const pugi::xml_node& element) {
    std::string text;
    for (const pugi::xml_node& part : element.children()) text += part.value();    // a comment may split the text
    return text;
}

// The number of floats in a vector, rectangle or colour; 0 for all other types.
size_t Floats(const ValueType& type) {
    if (type.kind == ValueKind::Vector) return type.write(type.make().get()).Size();
    return type.kind == ValueKind::Colour ? 4 : 0;
}

void Read(const pugi::xml_node& from, void* to, const ValueType& type) {
    if (type.kind == ValueKind::Record) {
        for (const pugi::xml_node& child : from.children()) {
            void* owner = to;
            const FieldInfo* field = type.info()->Field(child.name(), &owner);
            if (!field || !IsShared(*field)) continue;
            std::shared_ptr<void> value(std::shared_ptr<void>(), field->At(owner));    // without an owner: reads directly into the field
            if (field->property) value = field->type->make();
            Read(child, value.get(), *field->type);
            if (field->property) field->Set(owner, Any(value, *field->type));
        }
    } else if (type.add) {
        type.copy(type.make().get(), to, nullptr);
        for (const pugi::xml_node& child : from.children()) {
            if (child.type() != pugi::node_element) continue;
            auto item = type.element()->make();
            const bool isMap = type.kind == ValueKind::Map;
            Read(isMap ? child.child("value") : child, item.get(), *type.element());
            type.add(to, isMap ? TextOf(child.child("key")) : "", item.get());
        }
    } else if (size_t floats = Floats(type)) {
        Data::List numbers;
        for (const pugi::xml_node& child : from.children("float"))
            numbers.push_back(FromText(TextOf(child), ValueKind::Number));
        detail::ReadNumbers(numbers, static_cast<float*>(to), int(floats), "a list of floats");
    } else if (*type.id == typeid(Date)) {
        Date& date = *static_cast<Date*>(to);
        if (!ParseNumber(Trim(TextOf(from)), date.ticks)) throw FormatException("a date in XML must be a number of ticks");
        date.kind = Date::Kind(from.attribute("kind").as_int());
    } else if (type.read) {
        const std::string text = TextOf(from);
        type.read(FromText(text, type.kind), to, nullptr);
        if (*type.id == typeid(Decimal)) static_cast<Decimal*>(to)->digits = Trim(text);
    } else {
        throw FormatException(type.name + " cannot be read from XML");
    }
}

void WriteText(const std::string& text, pugi::xml_node to) {
    if (text.find('\0') != text.npos) throw NotSupportedException("XML cannot hold a text with a null character");
    to.text().set(text.c_str());
}

void Write(const void* from, const ValueType& type, pugi::xml_node to);

void WriteMembers(const TypeInfo& type, void* object, pugi::xml_node to) {
    for (const TypeInfo::Base& base : type.bases) WriteMembers(*base.info, base.up(object), to);
    for (const FieldInfo& field : type.fields)
        if (IsShared(field)) Write(field.Get(object).Held(), *field.type, to.append_child(field.name.c_str()));
}

// Refuses types that would not read back equal.
void Write(const void* from, const ValueType& type, pugi::xml_node to) {
    if (type.kind == ValueKind::Record) {
        WriteMembers(*type.info(), const_cast<void*>(from), to);
    } else if (type.each) {
        const bool isMap = type.kind == ValueKind::Map;
        const std::string element = isMap ? "item" : NameOf(*type.element());
        type.each(from, [&](const std::string& name, const void* item) {
            pugi::xml_node child = to.append_child(element.c_str());
            if (isMap) WriteText(name, child.append_child("key")), child = child.append_child("value");
            Write(item, *type.element(), child);
        });
    } else if (size_t floats = Floats(type)) {
        for (size_t i = 0; i < floats; i++) WriteText(ToText(static_cast<const float*>(from)[i]), to.append_child("float"));
    } else if (*type.id == typeid(Date)) {
        const Date& date = *static_cast<const Date*>(from);
        to.append_attribute("kind") = int(date.kind);
        WriteText(std::to_string(date.ticks), to);
    } else if (IsText(type)) {
        WriteText(*type.id == typeid(Decimal) ? static_cast<const Decimal*>(from)->digits : ToText(type.write(from)), to);
    } else {
        throw NotSupportedException(type.name + " cannot be written as XML");
    }
}

}  // namespace

void ReadXml(std::string_view xml, void* to, const ValueType& type) {
    pugi::xml_document document;
    constexpr unsigned keepSpaces = pugi::parse_default | pugi::parse_ws_pcdata_single;
    pugi::xml_parse_result result = document.load_buffer(xml.data(), xml.size(), keepSpaces, pugi::encoding_utf8);
    if (!result) throw FormatException("the XML cannot be read: " + std::string(result.description()));
    ReadXml(document.document_element(), to, type);
}

void ReadXml(const pugi::xml_node& element, void* to, const ValueType& type) {
    if (element.name() != NameOf(type))
        throw FormatException(std::string("the XML must begin with <") + NameOf(type) + ">, not <" + element.name() + ">");
    Read(element, to, type);
}

std::string WriteXml(const void* from, const ValueType& type) {
    pugi::xml_document document;
    Write(from, type, document.append_child(NameOf(type).c_str()));
    struct Text : pugi::xml_writer {
        std::string text = "<?xml version=\"1.0\" encoding=\"utf-8\"?>\n";
        void write(const void* data, size_t size) override { text.append(static_cast<const char*>(data), size); }
    } writer;
    document.save(writer, "  ", pugi::format_default | pugi::format_no_declaration);
    return Replace(writer.text, "\r", "&#13;");    // else a reader takes it for a part of a line break
}

}  // namespace engine
