/*
 * Collects shapes into meshes, removes triangles that lie hidden inside other parts, and bakes
 * ambient occlusion into the corners. Add gives the corners of each shape a common part number,
 * which RemoveBuried later uses to tell a triangle's own shape from its neighbours. RemoveBuried
 * and BakeOcclusion both cast rays through an Obstacles tree made from the triangles that Solid
 * selects. They work on the meshes as they are at the time of the call, so shapes added afterwards
 * are not covered.
 */
#include "models/Model.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <numeric>
#include <set>

#include "base/Random.h"

namespace content {

// Shapes with the same mesh name and material share one mesh. The shape is placed first, so the
// gradient below runs along the model's vertical axis, not the shape's own.
void Model::Add(Shape shape, const Finish& finish, const Mat4& place) {
    shape.Place(place);
    auto mesh = std::find_if(meshes.begin(), meshes.end(), [&](const BuiltMesh& m) {
        return m.name == finish.mesh && m.material == finish.material;
    });
    // hidden is taken from the finish that creates the mesh; later finishes with the same name and
    // material do not change it.
    if (mesh == meshes.end())
        mesh = meshes.insert(meshes.end(), BuiltMesh{finish.mesh, finish.material, finish.hidden, {}, {}});
    float low = 1e9f, high = -1e9f;
    for (const auto& c : shape.corners) low = std::min(low, c.at.y), high = std::max(high, c.at.y);
    uint32_t first = uint32_t(mesh->corners.size());
    for (const auto& c : shape.corners) {
        BuiltCorner corner;
        corner.at = c.at;
        corner.normal = c.normal;
        corner.coordinate = c.coordinate;
        Colour colour = c.coloured ? c.colour : finish.colour;
        // A gradient of 0.4 gives 0.8 at the lowest corner and 1.2 at the highest. Glow weakens
        // this, down to no gradient at glow 1. The lower bound on the height avoids dividing by
        // zero for a flat, level shape.
        float light =
            1 + finish.gradient / 2 * ((c.at.y - low) / std::max(high - low, 1e-5f) * 2 - 1) * (1 - finish.glow);
        corner.colour = {Clamp01(colour.r * light), Clamp01(colour.g * light), Clamp01(colour.b * light), colour.a};
        corner.gloss = finish.gloss;
        corner.glow = finish.glow;
        corner.rim = finish.rim;
        // Strongly glowing corners count as open too, so they neither receive occlusion nor act as
        // obstacles.
        corner.open = finish.open || finish.glow >= 0.9f;
        corner.covers = finish.covers;
        corner.part = parts;
        const auto& stops = finish.binding.stops;
        if (!stops.empty()) {
            // Stops must be sorted by along. With stops at 0 and 1, a corner at 0.25 gets both
            // joints and second = 0.25; one before the first stop or past the last follows that
            // stop's joint alone.
            size_t next = 0;
            while (next < stops.size() && stops[next].along < c.along) next++;
            if (next == 0 || next == stops.size()) {
                corner.joints = {stops[next ? next - 1 : 0].joint, 0};
            } else {
                float share =
                    (c.along - stops[next - 1].along) / std::max(stops[next].along - stops[next - 1].along, 1e-5f);
                corner.joints = {stops[next - 1].joint, stops[next].joint};
                corner.second = Clamp01(share);
            }
        }
        mesh->corners.push_back(corner);
    }
    // The shape's indices start at 0, so they are shifted past the corners already in the mesh.
    for (uint32_t corner : shape.triangles) mesh->triangles.push_back(first + corner);
    parts++;
}

// --- Occlusion ---

namespace {

struct Triangle {
    Vec3 a, ab, ac;
    // Points into the meshes given to Solid, as still does, so those must stay alive and unmoved
    // while the triangles are in use.
    const BuiltCorner* corner;
    const BuiltMesh* still;
};    // still: its mesh, or null if it follows several joints

// A tree of bounding boxes, so that a ray tests only triangles near its path.
class Obstacles {
public:
    // order takes its size from the member triangles, not from given, which has been moved from.
    // This relies on triangles being declared before order.
    explicit Obstacles(std::vector<Triangle> given) : triangles(std::move(given)), order(triangles.size()) {
        std::iota(order.begin(), order.end(), 0);
        if (!triangles.empty()) Split(0, int(triangles.size()));
    }
    // Calls met(triangle, distance, from behind) for each hit within reach. It returns the new reach.
    template <class Met>
    void Follow(Vec3 from, Vec3 way, float reach, Met met) const {
        // Distances are multiples of way's length. A met that returns the hit's distance narrows
        // the search to the nearest hit; one that returns a constant reach sees every hit, in no
        // particular order.
        Vec3 inverse = 1.0f / way;
        // Each inner node replaces itself with two entries, and Split halves the count at each
        // level, so the depth stays far below 64.
        int stack[64], top = 0;
        if (!nodes.empty()) stack[top++] = 0;
        while (top) {
            const Node& node = nodes[size_t(stack[--top])];
            Vec3 t0 = (node.low - from) * inverse, t1 = (node.high - from) * inverse;
            Vec3 near = glm::min(t0, t1), far = glm::max(t0, t1);
            // The ray is inside the box between its last entry and its first exit over the three
            // axes. The 0 drops boxes behind the start, and reach those too far away.
            if (std::max({near.x, near.y, near.z, 0.0f}) > std::min({far.x, far.y, far.z, reach})) continue;
            // 0 marks a leaf: it is the root's index, which is never a right child. The left child
            // directly follows its parent, because Split appends nodes depth first.
            if (node.right) {
                stack[top++] = int(&node - nodes.data()) + 1;
                stack[top++] = node.right;
                continue;
            }
            for (int i = node.first; i < node.first + node.count; i++) {
                const Triangle& t = triangles[size_t(order[size_t(i)])];
                Vec3 p = glm::cross(way, t.ac);
                float det = glm::dot(t.ab, p);
                // The ray is parallel to the triangle, or the triangle has no area. Otherwise u
                // and v are the hit's shares along ab and ac.
                if (std::abs(det) < 1e-12f) continue;
                Vec3 s = from - t.a;
                float u = glm::dot(s, p) / det;
                if (u < 0 || u > 1) continue;
                Vec3 q = glm::cross(s, t.ab);
                float v = glm::dot(way, q) / det;
                if (v < 0 || u + v > 1) continue;
                float at = glm::dot(t.ac, q) / det;
                if (at > 0 && at < reach) reach = met(t, at, glm::dot(glm::cross(t.ab, t.ac), way) > 0);
            }
        }
    }

private:
    struct Node { Vec3 low, high; int first, count, right; };

    // Builds the node for a range of order and returns its index. Only order is rearranged; the
    // triangles stay in place.
    int Split(int first, int count) {
        int self = int(nodes.size());
        Node node{Vec3(1e9f), Vec3(-1e9f), first, count, 0};
        for (int i = first; i < first + count; i++) {
            const Triangle& t = triangles[size_t(order[size_t(i)])];
            for (Vec3 p : {t.a, t.a + t.ab, t.a + t.ac})
                node.low = glm::min(node.low, p), node.high = glm::max(node.high, p);
        }
        nodes.push_back(node);
        if (count <= 6) return self;
        Vec3 wide = node.high - node.low;
        int axis = wide.x > wide.y && wide.x > wide.z ? 0 : wide.y > wide.z ? 1 : 2;
        auto middle = order.begin() + first + count / 2;
        // Only the halves matter, not the order within them, so a full sort is not needed.
        // Splitting by count also guarantees progress when many triangles share the same position.
        std::nth_element(order.begin() + first, middle, order.begin() + first + count, [&](int a, int b) {
            return triangles[size_t(a)].a[axis] < triangles[size_t(b)].a[axis];
        });
        Split(first, count / 2);
        int right = Split(first + count / 2, count - count / 2);
        // The node is looked up again by index, because the recursive calls append to nodes and
        // may move its storage.
        nodes[size_t(self)].right = right;
        return self;
    }

    std::vector<Triangle> triangles;
    std::vector<int> order;
    std::vector<Node> nodes;
};

// The opaque triangles, which can hide others and cast ambient occlusion.
std::vector<Triangle> Solid(const std::vector<BuiltMesh>& meshes) {
    std::vector<Triangle> all;
    for (size_t m = 0; m < meshes.size(); m++)
        for (size_t i = 0; i + 2 < meshes[m].triangles.size(); i += 3) {
            const BuiltCorner* t[3];
            for (size_t k = 0; k < 3; k++) t[k] = &meshes[m].corners[meshes[m].triangles[i + k]];
            // The first corner decides for the whole triangle.
            if (t[0]->open || t[0]->colour.a < 1) continue;
            bool blended = t[0]->second > 0 || t[1]->second > 0 || t[2]->second > 0;
            all.push_back({t[0]->at, t[1]->at - t[0]->at, t[2]->at - t[0]->at, t[0], blended ? nullptr : &meshes[m]});
        }
    return all;
}

}  // namespace

void Model::RemoveBuried() {
    // The obstacles point into this copy, since the loop below replaces the corners and triangles
    // of meshes. It also means that each triangle is tested against all the others, including
    // those already removed.
    std::vector<BuiltMesh> whole = meshes;
    Obstacles obstacles(Solid(whole));
    for (size_t m = 0; m < meshes.size(); m++) {
        BuiltMesh& mesh = meshes[m];
        auto buried = [&](Vec3 at, Vec3 out, const BuiltCorner& own) {    // returns the parts that hide this point
            // Only a part of the same mesh that follows the same single joint can hide this one;
            // anything else could move away or disappear and leave a hole.
            auto hides = [&](const Triangle& t) {
                return t.still == &whole[m] && t.corner->joints[0] == own.joints[0] && t.corner->part != own.part;
            };
            std::set<int> hiding;
            constexpr float Deep = 0.015f, Far = 0.045f;    // a part on a bump may be slightly below its top
            // The ray covers 0.015 below the point to 0.03 above it, and looks for the back of a
            // covering part's surface. A part that covers is exempt here, so that two of them
            // cannot remove each other.
            obstacles.Follow(at - out * Deep, out, Far, [&](const Triangle& t, float, bool behind) {
                if (behind && t.corner->covers && !own.covers && hides(t)) hiding.insert(t.corner->part);
                return Far;
            });
            // From a point inside a closed part, a ray leaves it once more than it enters.
            std::map<int, int> within;
            for (Vec3 way : {Vec3(0.31f, 0.83f, 0.46f), Vec3(-0.72f, -0.21f, 0.66f), Vec3(0.53f, -0.37f, -0.76f)}) {
                std::map<int, int> crossed;
                obstacles.Follow(at, way, 1e6f, [&](const Triangle& t, float, bool behind) {
                    if (hides(t)) crossed[t.corner->part] += behind ? 1 : -1;
                    return 1e6f;
                });
                // Entering once and leaving twice gives 1, which means inside; a point outside a
                // closed part gives 0. All three directions must agree, as one ray may slip
                // through an edge.
                for (auto [part, times] : crossed) within[part] += times == 1;
            }
            for (auto [part, times] : within)
                if (times == 3) hiding.insert(part);
            return hiding;
        };
        std::vector<uint32_t> kept;
        for (size_t i = 0; i + 2 < mesh.triangles.size(); i += 3) {
            const BuiltCorner* t[3];
            for (size_t k = 0; k < 3; k++) t[k] = &mesh.corners[mesh.triangles[i + k]];
            // Triangles that blend two joints are kept, because their shape changes as the joints
            // move.
            bool hidden = t[0]->second == 0 && t[1]->second == 0 && t[2]->second == 0;
            std::set<int> hiding;    // a single part must hide the whole triangle: there may be gaps between two
            // Tests the corners, the centre and the middles of the edges. The first corner must
            // stay first, as it fills the set that the others narrow: {3, 5}, then {5}, then {4}
            // leaves nothing, and the triangle is kept.
            for (Vec3 share : {Vec3(1, 0, 0), Vec3(0, 1, 0), Vec3(0, 0, 1), Vec3(1 / 3.0f), Vec3(0.5f, 0.5f, 0),
                               Vec3(0, 0.5f, 0.5f), Vec3(0.5f, 0, 0.5f)}) {
                if (!hidden) break;
                Vec3 at(0), normal(0);
                for (int k = 0; k < 3; k++) at += t[k]->at * share[k], normal += t[k]->normal * share[k];
                std::set<int> here = buried(at, Normalized(normal), *t[0]);
                if (share.x == 1) hiding = here;
                else std::erase_if(hiding, [&](int part) { return !here.count(part); });
                hidden = !hiding.empty();
            }
            if (!hidden) kept.insert(kept.end(), mesh.triangles.begin() + int(i), mesh.triangles.begin() + int(i) + 3);
        }
        // Removes unused corners.
        std::vector<uint32_t> place(mesh.corners.size(), UINT32_MAX);
        std::vector<BuiltCorner> corners;
        // Numbers corners in order of first use and rewrites the indices in place: 7, 2, 7 becomes
        // 0, 1, 0.
        for (uint32_t& corner : kept) {
            if (place[corner] == UINT32_MAX)
                place[corner] = uint32_t(corners.size()), corners.push_back(mesh.corners[corner]);
            corner = place[corner];
        }
        mesh.triangles = std::move(kept);
        mesh.corners = std::move(corners);
    }
}

void Model::BakeOcclusion() {
    constexpr int Rays = 48;
    constexpr float Strength = 0.85f;
    Obstacles obstacles(Solid(meshes));
    Random random(7);
    std::vector<Vec3> ways;    // cosine-weighted about z
    for (int i = 0; i < Rays; i++) {
        // The square root spreads the rays evenly over a disc, which becomes cosine weighting once
        // they are lifted to the hemisphere.
        float share = (float(i) + 0.5f) / Rays, out = std::sqrt(share), a = 2.39996f * float(i);
        ways.push_back({out * std::cos(a), out * std::sin(a), std::sqrt(1 - share)});
    }
    for (BuiltMesh& mesh : meshes) {
        std::vector<bool> buried(mesh.corners.size());
        for (size_t i = 0; i < mesh.corners.size(); i++) {
            BuiltCorner& corner = mesh.corners[i];
            if (corner.open) continue;
            // Turns z to the normal first, then spins around it by a random angle, so that
            // neighbouring corners do not repeat the same ray pattern.
            Quat turn = AngleAxis(random.Range(0.0f, 360.0f), corner.normal) * FromTo({0, 0, 1}, corner.normal);
            // Starts slightly off the surface, so that the rays do not hit the corner's own
            // triangles.
            Vec3 from = corner.at + corner.normal * 0.002f;
            auto counts =
                [&](const Triangle& t) {    // ignores what is hidden at first, or never visible together with this
                    int joint = t.corner->joints[0];
                    if (t.still && t.still->hidden && t.still != &mesh) return false;
                    return skeleton.joints.empty() || joint == corner.joints[0] ||
                           (!skeleton.joints[size_t(joint)].hidden && !skeleton.Alternatives(corner.joints[0], joint));
                };
            float weight = 0;
            int inside = 0;
            for (Vec3 way : ways) {
                float distance = reach;
                bool back = false;
                // Ignored triangles return the current distance and leave the reach as it was.
                // Counted ones shorten it, so back ends up describing the nearest counted hit.
                obstacles.Follow(from, turn * way, reach, [&](const Triangle& t, float at, bool behind) {
                    if (!counts(t)) return distance;
                    back = behind;
                    return distance = at;
                });
                if (distance == reach) continue;
                weight += 1 - distance / reach;
                inside += back;
            }
            // If every ray is blocked at half the reach, weight / Rays is 0.5 and the result is
            // 0.575. It cannot fall below 0.15.
            corner.occlusion = 1 - Strength * weight / Rays;
            // The limit is 19 in whole numbers, so 20 of the 48 rays must meet a surface from
            // behind.
            buried[i] = inside > Rays * 2 / 5;
        }
        // Corners inside another part get the value of their visible neighbours.
        for (int round = 0; round < 6; round++) {
            // The flags change only after all edges are summed, so each round carries values one
            // edge further in. Corners more than six edges from a visible one keep their own
            // value.
            std::vector<float> sum(mesh.corners.size()), count(mesh.corners.size());
            for (size_t i = 0; i + 2 < mesh.triangles.size(); i += 3)
                for (size_t k = 0; k < 3; k++) {
                    uint32_t a = mesh.triangles[i + k], b = mesh.triangles[i + (k + 1) % 3];
                    if (buried[a] && !buried[b]) sum[a] += mesh.corners[b].occlusion, count[a]++;
                    if (buried[b] && !buried[a]) sum[b] += mesh.corners[a].occlusion, count[b]++;
                }
            for (size_t i = 0; i < sum.size(); i++)
                if (count[i] > 0) mesh.corners[i].occlusion = sum[i] / count[i], buried[i] = false;
        }
    }
}

}  // namespace content
