#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "base/Date.h"
#include "base/Value.h"

namespace engine {

// A number of up to 29 digits that is kept as it is written.
struct Decimal {
    std::string digits;
    bool operator==(const Decimal&) const = default;
};
// Elsewhere it is a number of 15 digits.
template <> struct Codec<Decimal> {
    static constexpr ValueKind kind = ValueKind::Number;
    static std::string Name() { return "decimal"; }
    static void Read(const Data& from, Decimal& to, Linker*);
    static Data Write(const Decimal& from);
};

// Saved records in the published binary object format [MS-NRBF]. A value keeps its exact type:
//
//   no value · bool · char16_t · int8_t to uint64_t · float · double · Decimal · Date
//   std::string · Bytes · a list: std::vector of std::string or of any type above
//   a Table from texts to any of these
//   described records of such values, enumerations and other records, and lists of records
//
// Nothing else is written, and a stream that holds anything else, whatever it calls it, cannot be read.
class ObjectStream {
public:
    using Bytes = std::vector<uint8_t>;
    struct Table {
        std::vector<std::pair<std::string, Any>> entries;    // in the order of the stream

        const Any* Find(const std::string& key) const;       // null: there is none
        void Set(const std::string& key, Any value);         // a known one keeps its place
        void Erase(const std::string& key);
        // What is missing, or of another type, reads as the other value.
        template <class T> T Get(const std::string& key, const T& otherwise) const {
            const Any* value = Find(key);
            const T* held = value ? value->As<T>() : nullptr;
            return held ? *held : otherwise;
        }
    };

    static std::string Write(const Any& root);    // a text, a list, a table or a record; throws NotSupportedException
    // No other records than those that such a root can hold are read. Throws FormatException.
    static Any Read(std::string_view bytes, const ValueType& root = ValueOf<Table>());
};

}  // namespace engine
