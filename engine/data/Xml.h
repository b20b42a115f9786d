#pragma once

#include <string>
#include <string_view>

#include "base/Type.h"

namespace pugi { class xml_node; }

namespace engine {

// Reads and writes records (objects of classes with a Describe function), lists and maps as XML. The element of a record is
// named after its type and contains one element for each field. The element of a list contains the list's items. The root
// element for a list of Case records is <ArrayOfCase>.
//
//     <Case><type>Rob</type><names><string>塔维</string></names></Case>
//
// Reading skips elements that match no field. Fields without an element keep their value. External entities are never loaded.
// ReadXml throws FormatException if the XML is damaged or begins with the element of another type. WriteXml throws
// NotSupportedException for references and other types that could not be read back.
void ReadXml(std::string_view xml, void* to, const ValueType& type);             // reads UTF-8 text
void ReadXml(const pugi::xml_node& element, void* to, const ValueType& type);    // reads an element of a parsed document
std::string WriteXml(const void* from, const ValueType& type);

template <class T> T ReadXml(const auto& xml) {
    T value{};
    ReadXml(xml, &value, ValueOf<T>());
    return value;
}
template <class T> std::string WriteXml(const T& value) { return WriteXml(&value, ValueOf<T>()); }

}  // namespace engine
