#pragma once

#include <memory>
#include <string>

#include "base/Type.h"

namespace engine {

// What the game loads and shares: a template, a texture, a clip, a table. Held by shared pointers; it stays as long as
// somebody uses it, also when the bundle that it came from closes.
class Asset {
public:
    virtual ~Asset() = default;
    std::string name;    // without folder and extension; readable, and writable by the game
};

}  // namespace engine
