#include "base/Collections.h"

#include "base/Text.h"

namespace engine {

Data FromText(const std::string& text, ValueKind kind) {
    const std::string_view word = Trim(text);
    int64_t whole;
    double number;
    switch (kind) {
        case ValueKind::Bool: return word == "true" ? Data(true) : word == "false" ? Data(false) : Data(text);
        case ValueKind::Integer:
        case ValueKind::Enumeration: return ParseNumber(word, whole) ? Data(whole) : Data(text);
        case ValueKind::Number: return ParseNumber(word, number) ? Data(number) : Data(text);
        default: return text;
    }
}

}  // namespace engine
