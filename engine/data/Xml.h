#pragma once

#include <string>
#include <string_view>

#include "base/Type.h"

namespace pugi { class xml_node; }

namespace engine {

// Described records, lists and maps of them as XML: a record's element is named after its type and holds one for each field;
// the items of a list stand in it one after another; the list that a file holds is an "ArrayOfCase". What is written comes
// back equal; what could not, such as a reference, is refused.
//
//     <Case><type>Rob</type><names><string>塔维</string></names></Case>
//
// Elements that no field has are passed over, and fields without an element keep their value. Nothing outside of the
// text is looked at, whatever its document type says.
void ReadXml(std::string_view xml, void* to, const ValueType& type);            // in UTF-8; throws FormatException
void ReadXml(const pugi::xml_node& element, void* to, const ValueType& type);    // of a document that is parsed already
std::string WriteXml(const void* from, const ValueType& type);    // throws NotSupportedException

template <class T> T ReadXml(const auto& xml) {
    T value{};
    ReadXml(xml, &value, ValueOf<T>());
    return value;
}
template <class T> std::string WriteXml(const T& value) { return WriteXml(&value, ValueOf<T>()); }

}  // namespace engine
