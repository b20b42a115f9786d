#pragma once

#include <vector>

#include "base/Type.h"

namespace engine {

// A value over time through keys; smooth between them unless their slopes are given. Outside the keys it stays at the
// nearest one.
class Curve {
public:
    struct Key {
        float time = 0, value = 0;
        float in = 0, out = 0;           // slopes
        static void Describe(Type<Key>& type);
    };

    bool Add(float time, float value);               // false when there is a key at that time
    bool Add(const Key& key);
    float At(float time) const;
    const std::vector<Key>& Keys() const { return keys; }
    float Length() const { return keys.empty() ? 0 : keys.back().time; }

    static Curve Linear(float fromTime, float fromValue, float toTime, float toValue);
    static Curve EaseInOut(float fromTime, float fromValue, float toTime, float toValue);
    static void Describe(Type<Curve>& type);

private:
    std::vector<Key> keys;
};

}  // namespace engine
