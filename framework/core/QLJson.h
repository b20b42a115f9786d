#pragma once

#include "core/QLJsonObject.h"

namespace quillo {

// The framework's JSON. The reader takes what servers and editors really send: missing and trailing commas, a name twice
// (the last one counts), anything after the first value. The writer puts no blanks and keeps the order of members.
struct QLJson {
    // Holds nothing when the text is blank or begins no value. Throws when it ends within a value.
    static QLJsonObject Deserialize(std::string_view json) { return DeserializeWithoutWrapper(json); }
    static Data DeserializeWithoutWrapper(std::string_view json);

    static std::string Serialize(const QLJsonObject& obj);    // of any described value, or of Data::Map{{"key", key}}
};

}  // namespace quillo
