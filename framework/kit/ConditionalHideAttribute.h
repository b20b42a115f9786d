#pragma once

#include <string>

namespace quillo {

// A field attribute: the company's editor shows the field only while the source field is true, or false if Reversed.
struct ConditionalHideAttribute {
    std::string SourceFieldName;
    bool Reversed = false;
};

}  // namespace quillo
