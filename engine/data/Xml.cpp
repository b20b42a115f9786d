#include "data/Xml.h"

#include <pugixml.hpp>

#include "base/Collections.h"

namespace engine {
namespace {

std::string NameOf(const ValueType& type) {
    switch (type.kind) {
        case ValueKind::Text: return "string";
        case ValueKind::Bool: return "boolean";
        case ValueKind::List: {
            std::string item = NameOf(*type.element());
            if (item[0] >= 'a' && item[0] <= 'z') item[0] += 'A' - 'a';
            return "ArrayOf" + item;
        }
        default: return type.name;
    }
}

bool IsShared(const FieldInfo& field) {
    return field.isPublic && !field.isStatic && !field.ignored && (!field.property || (field.get && field.set));
}

Data Read(const pugi::xml_node& from, const ValueType& type) {
    switch (type.kind) {
        case ValueKind::Record: {
            Data::Map map;
            for (const pugi::xml_node& child : from.children())
                if (const FieldInfo* field = type.info()->Field(child.name()); field && IsShared(*field))
                    map.emplace_back(field->name, Read(child, *field->type));
            return map;
        }
        case ValueKind::List: {
            Data::List list;
            for (const pugi::xml_node& child : from.children())
                if (child.type() == pugi::node_element) list.push_back(Read(child, *type.element()));
            return list;
        }
        default: {
            std::string text;
            for (const pugi::xml_node& part : from.children()) text += part.value();    // a comment may stand in between
            return FromText(text, type.kind);
        }
    }
}

void Write(const void* from, const ValueType& type, pugi::xml_node to);

void WriteMembers(const TypeInfo& type, void* object, pugi::xml_node to) {
    for (const TypeInfo::Base& base : type.bases) WriteMembers(*base.info, base.up(object), to);
    for (const FieldInfo& field : type.fields)
        if (IsShared(field)) Write(field.Get(object).Held(), *field.type, to.append_child(field.name.c_str()));
}

void Write(const void* from, const ValueType& type, pugi::xml_node to) {
    if (type.kind == ValueKind::Record) {
        WriteMembers(*type.info(), const_cast<void*>(from), to);
    } else if (type.kind == ValueKind::List) {
        const std::string name = NameOf(*type.element());
        type.each(from, [&](const std::string&, const void* item) {
            Write(item, *type.element(), to.append_child(name.c_str()));
        });
    } else if (type.write) {
        to.text().set(ToText(type.write(from)).c_str());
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
    if (element.name() != NameOf(type)) throw FormatException("the XML holds no " + NameOf(type));
    type.read(Read(element, type), to, nullptr);
}

std::string WriteXml(const void* from, const ValueType& type) {
    pugi::xml_document document;
    Write(from, type, document.append_child(NameOf(type).c_str()));
    struct Text : pugi::xml_writer {
        std::string text = "<?xml version=\"1.0\" encoding=\"utf-8\"?>\n";
        void write(const void* data, size_t size) override { text.append(static_cast<const char*>(data), size); }
    } writer;
    document.save(writer, "  ", pugi::format_default | pugi::format_no_declaration);
    return writer.text;
}

}  // namespace engine
