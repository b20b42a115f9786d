#include "base/Outline.h"

namespace engine {

// Ear clipping.
std::vector<uint32_t> Triangulate(const Outline& o) {
    std::vector<uint32_t> left(o.size()), triangles;
    for (size_t i = 0; i < o.size(); i++) left[i] = uint32_t(i);
    auto cross = [](Vec2 a, Vec2 b, Vec2 c) { return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x); };
    for (size_t guard = 0; left.size() > 2 && guard < o.size() * o.size() + 10; guard++) {
        bool cut = false;
        for (size_t i = 0; i < left.size() && !cut; i++) {
            uint32_t a = left[(i + left.size() - 1) % left.size()], b = left[i], c = left[(i + 1) % left.size()];
            if (cross(o[a], o[b], o[c]) <= 1e-12f && left.size() > 3) continue;
            bool free = true;
            for (uint32_t other : left) {
                if (other == a || other == b || other == c) continue;
                if (cross(o[a], o[b], o[other]) > 0 && cross(o[b], o[c], o[other]) > 0 &&
                    cross(o[c], o[a], o[other]) > 0)
                    free = false;
            }
            if (!free) continue;
            for (uint32_t corner : {a, b, c}) triangles.push_back(corner);
            left.erase(left.begin() + int(i));
            cut = true;
        }
        if (!cut) left.erase(left.begin());    // only slivers are left
    }
    return triangles;
}

}  // namespace engine
