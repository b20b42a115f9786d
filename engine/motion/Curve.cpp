#include "motion/Curve.h"

#include <algorithm>

namespace engine {

bool Curve::Add(const Key& key) {
    auto earlier = [](const Key& k, float time) { return k.time < time; };
    auto after = std::lower_bound(keys.begin(), keys.end(), key.time, earlier);
    if (after != keys.end() && after->time == key.time) return false;
    size_t index = size_t(keys.insert(after, key) - keys.begin());
    for (size_t i = index ? index - 1 : 0; i < std::min(index + 2, keys.size()); i++) Smooth(i);
    return true;
}

void Curve::Smooth(size_t index) {
    Key& key = keys[index];
    if (!key.smooth || keys.size() < 2) return;
    auto steepness = [&](size_t a, size_t b) {
        return (keys[b].value - keys[a].value) / (keys[b].time - keys[a].time);
    };
    size_t last = keys.size() - 1;
    float before = index > 0 ? steepness(index - 1, index) : steepness(0, 1);
    float after = index < last ? steepness(index, index + 1) : before;
    key.in = key.out = (before + after) / 2;
}

float Curve::At(float time) const {
    if (keys.empty()) return 0;
    if (time <= keys.front().time) return keys.front().value;
    if (time >= keys.back().time) return keys.back().value;
    auto next = std::upper_bound(keys.begin(), keys.end(), time, [](float t, const Key& k) { return t < k.time; });
    const Key &from = *(next - 1), &to = *next;
    float span = to.time - from.time, t = (time - from.time) / span, t2 = t * t, t3 = t2 * t;
    return (2 * t3 - 3 * t2 + 1) * from.value + (t3 - 2 * t2 + t) * span * from.out + (3 * t2 - 2 * t3) * to.value +
           (t3 - t2) * span * to.in;
}

Curve Curve::Linear(float fromTime, float fromValue, float toTime, float toValue) {
    Curve curve;
    curve.Add(fromTime, fromValue);
    curve.Add(toTime, toValue);
    return curve;
}

void Codec<Curve>::Read(const Data& from, Curve& to, Linker*) {
    if (!from.IsList()) detail::WrongKind(from, "a list of keys");
    to = {};
    for (const Data& item : from.Items()) {
        float n[4] = {};
        detail::ReadNumbers(item, n, item.Size() == 4 ? 4 : 2, "a key: [time, value] or [time, value, in, out]");
        if (!to.Add({n[0], n[1], n[2], n[3], item.Size() == 2})) throw FormatException("two keys have the same time: " + ToText(item));
    }
}

Data Codec<Curve>::Write(const Curve& from) {
    Data::List list;
    for (const Curve::Key& key : from.Keys()) list.push_back(detail::WriteNumbers(&key.time, key.smooth ? 2 : 4));
    return list;
}

}  // namespace engine
