#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "base/Date.h"
#include "base/Value.h"

namespace engine {

// An exact decimal number of up to 29 digits.
struct Decimal {
    std::string digits;    // with sign and point: "-12.50"
    bool operator==(const Decimal&) const = default;
};
// Data stores a Decimal as a double, which keeps 15 digits.
template <> struct Codec<Decimal> {
    static constexpr ValueKind kind = ValueKind::Number;
    static std::string Name() { return "decimal"; }
    static void Read(const Data& from, Decimal& to, Linker*);
    static Data Write(const Decimal& from);
};

// Saved records in the published binary object format [MS-NRBF]. Reading returns each value with the type it was
// written with. Allowed types:
//
//   null · bool · char16_t · int8_t to uint64_t · float · double · Decimal · Date
//   std::string · Bytes · a list: std::vector of std::string or of any type above
//   a Table, which maps names to any of these
//   records (objects of classes with a Describe function) and lists of records
//   enumerations, but only as fields of records
//
// Writing other types throws, and so does reading a stream that contains any other class.
class ObjectStream {
public:
    using Bytes = std::vector<uint8_t>;
    struct Table {
        std::vector<std::pair<std::string, Any>> entries;    // in the order of the stream

        const Any* Find(const std::string& key) const;       // null if not found
        void Set(const std::string& key, Any value);         // an existing key keeps its position in `entries`
        void Erase(const std::string& key);
        // Returns `otherwise` if the value is missing or of another type.
        template <class T> T Get(const std::string& key, const T& otherwise) const {
            const Any* value = Find(key);
            const T* held = value ? value->As<T>() : nullptr;
            return held ? *held : otherwise;
        }
    };

    static std::string Write(const Any& root);    // a string, list, Table or record; throws NotSupportedException for others
    // Reads a stream whose outermost value has the type `root`. Throws FormatException if the stream is damaged, or contains
    // records of a type that `root` cannot contain.
    static Any Read(std::string_view bytes, const ValueType& root = ValueOf<Table>());
};

}  // namespace engine
