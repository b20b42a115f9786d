#pragma once

#include <string>

namespace quillo {

// On a field: the makers' editor shows it only while that other field is on, or off.
struct ConditionalHideAttribute {
    std::string SourceFieldName;
    bool Reversed = false;
};

}  // namespace quillo
