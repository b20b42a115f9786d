#pragma once

#include <vector>

#include "base/Type.h"

namespace engine {

// A value over time, given by keys. The curve is smooth at each key, unless the key sets its own slopes. It is constant
// before the first and after the last key. Files write it as [[time, value], ...] or [[time, value, in, out], ...].
class Curve {
public:
    struct Key {
        float time = 0, value = 0;
        float in = 0, out = 0;    // slopes before and after the key: change of the value per second
        bool smooth = false;      // true: ignores `in` and `out`, and computes slopes from the neighbouring keys
    };

    // Returns false and changes nothing if there is already a key at this time.
    bool Add(float time, float value) { return Add({time, value, 0, 0, true}); }
    bool Add(const Key& key);

    float At(float time) const;
    const std::vector<Key>& Keys() const { return keys; }
    float Length() const { return keys.empty() ? 0 : keys.back().time; }

    static Curve Linear(float fromTime, float fromValue, float toTime, float toValue);

private:
    void Smooth(size_t key);

    std::vector<Key> keys;
};

template <> struct Codec<Curve> {
    static constexpr ValueKind kind = ValueKind::List;
    static std::string Name() { return "curve"; }
    static const ValueType* Element() { return &ValueOf<std::vector<float>>(); }
    static void Read(const Data& from, Curve& to, Linker* linker);
    static Data Write(const Curve& from);
};

}  // namespace engine
