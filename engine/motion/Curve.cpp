#include "motion/Curve.h"

#include <algorithm>

namespace engine {

void Curve::Key::Describe(Type<Key>& type) {
    type.Field("time", &Key::time);
    type.Field("value", &Key::value);
    type.Field("in", &Key::in);
    type.Field("out", &Key::out);
}

void Curve::Describe(Type<Curve>& type) { type.Field("keys", &Curve::keys); }

bool Curve::Add(const Key& key) {
    auto after = std::lower_bound(keys.begin(), keys.end(), key.time, [](const Key& k, float time) { return k.time < time; });
    if (after != keys.end() && after->time == key.time) return false;
    keys.insert(after, key);
    return true;
}

bool Curve::Add(float time, float value) {
    if (!Add(Key{time, value, 0, 0})) return false;
    auto slope = [](const Key& a, const Key& b) { return (b.value - a.value) / (b.time - a.time); };
    for (size_t i = 0; i < keys.size(); i++) {    // smooth: the mean of the ways to both neighbours
        if (keys.size() < 2) break;
        float in = i ? slope(keys[i - 1], keys[i]) : slope(keys[0], keys[1]);
        float out = i + 1 < keys.size() ? slope(keys[i], keys[i + 1]) : in;
        keys[i].in = keys[i].out = (in + out) / 2;
    }
    return true;
}

float Curve::At(float time) const {
    if (keys.empty()) return 0;
    if (time <= keys.front().time) return keys.front().value;
    if (time >= keys.back().time) return keys.back().value;
    auto b = std::upper_bound(keys.begin(), keys.end(), time, [](float t, const Key& k) { return t < k.time; });
    const Key &from = *(b - 1), &to = *b;
    float span = to.time - from.time, t = (time - from.time) / span, t2 = t * t, t3 = t2 * t;
    return (2 * t3 - 3 * t2 + 1) * from.value + (t3 - 2 * t2 + t) * span * from.out + (3 * t2 - 2 * t3) * to.value +
           (t3 - t2) * span * to.in;
}

Curve Curve::Linear(float fromTime, float fromValue, float toTime, float toValue) {
    Curve curve;
    float slope = toTime != fromTime ? (toValue - fromValue) / (toTime - fromTime) : 0;
    curve.Add(Key{fromTime, fromValue, slope, slope});
    curve.Add(Key{toTime, toValue, slope, slope});
    return curve;
}

Curve Curve::EaseInOut(float fromTime, float fromValue, float toTime, float toValue) {
    Curve curve;
    curve.Add(Key{fromTime, fromValue, 0, 0});
    curve.Add(Key{toTime, toValue, 0, 0});
    return curve;
}

}  // namespace engine
