#pragma once

#include <string>

#include "base/Data.h"

namespace content {

using namespace engine;

// The parameters of a source. `$name` stands for one of them, and a text that holds a $ is worked out:
//
//     size: $body                      the whole list
//     at: [0, $body.y*.60 + .30, 0]    .x .y .z take one of three, .word takes a member
//     radii: $thick*[.07, .06]         lists count number by number; min(a, b) and max(a, b) are known
class Values {
public:
    void Set(const std::string& name, Data value) { values.Set(name, std::move(value)); }
    void SetMissing(const std::string& name, Data value) { if (!Has(name)) Set(name, std::move(value)); }
    bool Has(const std::string& name) const { return values.Has(name); }
    const Data& operator[](const std::string& name) const { return values[name]; }
    const Data::Map& All() const { return values.Members(); }

    // What is said, with its texts worked out; the members named in `later` are left as they are.
    Data Fill(const Data& said, const std::string& file, std::string_view later = "") const;

private:
    Data values = Data::Map();
};

}  // namespace content
