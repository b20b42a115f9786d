#include "base/Outline.h"

#include <algorithm>
#include <limits>

namespace engine {

// Ear clipping. Cuts off the ear with the shortest new edge first: needles would turn over when a bevel moves the outline inwards.
std::vector<uint32_t> Triangulate(const Outline& o) {
    constexpr float None = std::numeric_limits<float>::max();
    std::vector<uint32_t> left(o.size()), triangles;
    for (size_t i = 0; i < o.size(); i++) left[i] = uint32_t(i);
    auto cross = [](Vec2 a, Vec2 b, Vec2 c) { return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x); };
    while (left.size() > 2) {
        size_t ear = 0;
        float shortest = None;
        auto corner = [&](size_t i) { return left[i % left.size()]; };
        for (size_t i = 0; i < left.size(); i++) {
            const uint32_t a = corner(i + left.size() - 1), b = left[i], c = corner(i + 1);
            const float length = glm::distance(o[a], o[c]);
            if (length >= shortest || (cross(o[a], o[b], o[c]) <= 1e-12f && left.size() > 3)) continue;
            const bool isFree = std::ranges::none_of(left, [&](uint32_t other) {
                return other != a && other != b && other != c && cross(o[a], o[b], o[other]) > 0 &&
                       cross(o[b], o[c], o[other]) > 0 && cross(o[c], o[a], o[other]) > 0;
            });
            if (isFree) ear = i, shortest = length;
        }
        if (shortest < None)    // else only slivers are left
            for (size_t i : {ear + left.size() - 1, ear, ear + 1}) triangles.push_back(corner(i));
        left.erase(left.begin() + int(ear));
    }
    return triangles;
}

}  // namespace engine
