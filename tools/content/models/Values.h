#pragma once

#include <string>

#include "base/Data.h"

namespace content {

using namespace engine;

// The parameters of a model or skeleton file, by name. Texts of the file that contain a $ are formulas with these parameters:
//
//     size: $body                      the value of the parameter `body`, here a list
//     at: [0, $body.y*.60 + .30, 0]    `.x`, `.y` and `.z` are the items of a list
//     radii: $thick*[.07, .06]         lists are calculated item by item; min(a, b) and max(a, b) also work
//     size: $eyes.size                 the member `size` of the parameter `eyes`, which is a map
class Values {
public:
    void Set(const std::string& name, Data value) { values.Set(name, std::move(value)); }
    void SetMissing(const std::string& name, Data value) { if (!Has(name)) Set(name, std::move(value)); }
    bool Has(const std::string& name) const { return values.Has(name); }
    const Data& operator[](const std::string& name) const { return values[name]; }
    const Data::Map& All() const { return values.Members(); }

    // Returns `said` with all formulas replaced by their results, except those in the member named `later`. `file` is for error
    // messages.
    Data Fill(const Data& said, const std::string& file, std::string_view later = "") const;

private:
    Data values = Data::Map();
};

}  // namespace content
