#pragma once

#include <string>

namespace quillo {

// Marks a field that the company's editor shows only while the field named SourceFieldName is true. With Reversed, only while
// that field is false.
struct ConditionalHideAttribute {
    std::string SourceFieldName;
    bool Reversed = false;
};

}  // namespace quillo
