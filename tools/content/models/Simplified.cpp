/*
 * Makes coarser versions of built meshes. Compare measures how far each mesh strays from its
 * counterpart in another model and drops the parts that are too small. AddLevels then appends the
 * corners of plainer models to a mesh and stores one index list per level, thinned by Simplified
 * where allowed. It reads the strays that Compare stores, so the plainer models go through Compare
 * first. Meshes are paired by index, so the models must hold them in the same order.
 */
#include <meshoptimizer.h>

#include <cmath>
#include <map>

#include "models/Model.h"

namespace content {

// Whether the normals are those of a flat triangle.
static bool IsFlat(const BuiltCorner& a, const BuiltCorner& b, const BuiltCorner& c) {
    Vec3 face = Normalized(glm::cross(b.at - a.at, c.at - a.at));
    float least = std::min({glm::dot(face, a.normal), glm::dot(face, b.normal), glm::dot(face, c.normal)});
    // For unit normals, 0.99 lets each corner lean about 8 degrees away from the face.
    return least > 0.99f;
}

std::vector<uint32_t> BuiltMesh::Simplified(float strays, bool bevelled) const {
    // Flat faces are simplified by themselves: joined with bevels, they would get their highlights.
    std::vector<uint32_t> flat, round, fewer;
    for (size_t i = 0; i + 2 < triangles.size(); i += 3) {
        const uint32_t* three = &triangles[i];
        auto& group = bevelled && IsFlat(corners[three[0]], corners[three[1]], corners[three[2]]) ? flat : round;
        group.insert(group.end(), three, three + 3);
    }
    for (const auto& group : {flat, round}) {
        if (group.empty()) continue;
        size_t before = fewer.size();
        fewer.resize(before + group.size());
        // With a target of 0 indices, the error `strays` decides where to stop. The buffer first
        // gets room for the whole group, which the library may fill, and is then cut to the
        // returned count. Locked borders keep the flat and round groups joined where they meet.
        fewer.resize(before + meshopt_simplify(&fewer[before], group.data(), group.size(), &corners[0].at.x, corners.size(),
                                               sizeof(BuiltCorner), 0, strays, bevelled ? meshopt_SimplifyLockBorder : 0,
                                               nullptr));
    }
    return fewer;
}

// Returns how far each part of a mesh extends in a direction.
static std::map<int, float> Reaches(const BuiltMesh& mesh, Vec3 way) {
    std::map<int, float> reaches;
    for (const BuiltCorner& corner : mesh.corners) {
        float& reach = reaches.try_emplace(corner.part, -1e9f).first->second;
        reach = std::max(reach, glm::dot(corner.at, way));
    }
    return reaches;
}

void Model::Compare(const Model& whole, float least, float dots) {
    for (size_t i = 0; i < meshes.size(); i++) {
        BuiltMesh& mesh = meshes[i];
        Vec3 low(1e9f), high(-1e9f);
        for (const BuiltCorner& corner : mesh.corners) low = glm::min(low, corner.at), high = glm::max(high, corner.at);
        float size = glm::distance(low, high);

        constexpr int Ways = 40;    // evenly spread directions
        std::map<int, float> strays, areas;
        for (int k = 0; k < Ways; k++) {
            float y = 1 - (float(k) + 0.5f) / Ways * 2, out = std::sqrt(1 - y * y), a = 2.39996f * float(k);
            Vec3 way(out * std::cos(a), y, out * std::sin(a));
            auto before = Reaches(whole.meshes[i], way);
            for (auto [part, reach] : Reaches(mesh, way)) strays[part] += std::abs(reach - before[part]) / Ways;
        }
        mesh.strays = least;
        // The part with the largest mean difference decides, as a share of the box's diagonal. It
        // is measured on corners, so parts dropped below still count.
        for (auto [part, by] : strays) mesh.strays = std::max(mesh.strays, by / size);

        auto each = [&](auto use) {
            for (size_t k = 0; k + 2 < mesh.triangles.size(); k += 3) {
                const BuiltCorner &a = mesh.corners[mesh.triangles[k]], &b = mesh.corners[mesh.triangles[k + 1]],
                                  &c = mesh.corners[mesh.triangles[k + 2]];
                use(&mesh.triangles[k], areas[a.part], glm::length(glm::cross(b.at - a.at, c.at - a.at)) / 2);
            }
        };
        each([](uint32_t*, float& all, float area) { all += area; });
        std::vector<uint32_t> kept;
        each([&](uint32_t* triangle, float& all, float) {
            // Half of a part's surface stands for what one side shows. With dots 0.01 and size 2
            // the limit is 0.0004, so a part with area 0.001 stays. This needs finished totals,
            // hence the separate pass before.
            if (all / 2 > dots * dots * size * size) kept.insert(kept.end(), triangle, triangle + 3);
        });
        mesh.triangles = std::move(kept);
    }
}

void Model::AddLevels(const std::vector<Model>& plainer) {
    bool bends = !skeleton.joints.empty();    // a figure: its face has thin layers that only the last level may lose
    for (size_t i = 0; i < meshes.size(); i++) {
        BuiltMesh& mesh = meshes[i];
        if (!bends) mesh.levels.push_back({0.0035f, mesh.Simplified(0.0025f)});
        for (const Model& level : plainer) {
            const BuiltMesh& plain = level.meshes[i];
            bool whole = bends && &level != &plainer.back();
            std::vector<uint32_t> triangles = whole ? plain.triangles : plain.Simplified(plain.strays * 0.35f, false);
            // Shift the indices before the corners are appended: if the mesh has 100 corners so
            // far, index 5 of the plainer mesh becomes 105.
            for (uint32_t& corner : triangles) corner += uint32_t(mesh.corners.size());
            mesh.corners.insert(mesh.corners.end(), plain.corners.begin(), plain.corners.end());
            mesh.levels.push_back({plain.strays, std::move(triangles)});
        }
    }
}

}  // namespace content
