#pragma once

#include "core/QLJsonObject.h"

namespace quillo {

// A tolerant parser for JSON from servers and editors. Accepts missing and trailing commas, repeated names (the last one
// counts) and text after the first value. Blank or invalid text gives null; text that ends within a value throws.
struct QLJsonParser {
    static Data Parse(std::string_view jsonString);
};

// Reads and writes JSON. The written text has no white space and keeps the order of members.
struct QLJson {
    static QLJsonObject Deserialize(std::string_view json) { return QLJsonParser::Parse(json); }
    static Data DeserializeWithoutWrapper(std::string_view json) { return QLJsonParser::Parse(json); }

    static std::string Serialize(const QLJsonObject& obj);    // also takes any value whose type has a Describe function
};

}  // namespace quillo
