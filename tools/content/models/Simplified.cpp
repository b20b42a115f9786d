#include <meshoptimizer.h>

#include "models/Model.h"

namespace content {

// Whether the light sees the triangle as flat as it is.
static bool IsFlat(const BuiltCorner& a, const BuiltCorner& b, const BuiltCorner& c) {
    Vec3 face = Normalized(glm::cross(b.at - a.at, c.at - a.at));
    float least = std::min({glm::dot(face, a.normal), glm::dot(face, b.normal), glm::dot(face, c.normal)});
    return least > 0.99f;
}

std::vector<uint32_t> BuiltMesh::Simplified(float strays) const {
    // Flat faces keep their outlines: they would shine like the bevels around them.
    std::vector<uint32_t> flat, round, fewer;
    for (size_t i = 0; i + 2 < triangles.size(); i += 3) {
        const uint32_t* three = &triangles[i];
        auto& group = IsFlat(corners[three[0]], corners[three[1]], corners[three[2]]) ? flat : round;
        group.insert(group.end(), three, three + 3);
    }
    for (const auto& group : {flat, round}) {
        if (group.empty()) continue;
        size_t before = fewer.size();
        fewer.resize(before + group.size());
        fewer.resize(before + meshopt_simplify(&fewer[before], group.data(), group.size(), &corners[0].at.x, corners.size(),
                                               sizeof(BuiltCorner), 0, strays, meshopt_SimplifyLockBorder, nullptr));
    }
    return fewer;
}

}  // namespace content
