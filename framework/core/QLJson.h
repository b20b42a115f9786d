#pragma once

#include "core/QLJsonObject.h"

namespace quillo {

// Takes what servers and editors really send: missing and trailing commas, a name twice (the last one counts), anything after
// the first value. Holds nothing when the text is blank or begins no value. Throws when it ends within a value.
struct QLJsonParser {
    static Data Parse(std::string_view jsonString);
};

// The framework's JSON. The writer puts no blanks and keeps the order of members.
struct QLJson {
    static QLJsonObject Deserialize(std::string_view json) { return QLJsonParser::Parse(json); }
    static Data DeserializeWithoutWrapper(std::string_view json) { return QLJsonParser::Parse(json); }

    static std::string Serialize(const QLJsonObject& obj);    // of any described value, or of Data::Map{{"key", key}}
};

}  // namespace quillo
