#include "base/Collections.h"

#include "base/Text.h"

namespace engine {

Data FromText(const std::string& text, ValueKind kind) {
    const std::string_view word = Trim(text);
    int64_t whole;
    uint64_t huge;
    double number;
    switch (kind) {
        case ValueKind::Bool:
            if (word == "true" || word == "1") return true;
            return word == "false" || word == "0" ? Data(false) : Data(text);
        case ValueKind::Integer:
        case ValueKind::Enumeration:
            return ParseNumber(word, whole) ? Data(whole) : ParseNumber(word, huge) ? Data(huge) : Data(text);
        case ValueKind::Number: return ParseNumber(word, number) ? Data(number) : Data(text);
        default: return text;
    }
}

}  // namespace engine
