/*
 * Registers the enabled areas and obstacles, and turns them into the NavMesh that agents walk on.
 * Components enter the shared lists in OnEnabled and leave them in OnDisabled, and both steps
 * empty the cache. GroundNow makes a ground when it is first asked for and then returns the same
 * one until something changes. Nothing here takes a lock, so calls from several threads must not
 * overlap.
 */
#include "physics/NavArea.h"

#include <map>

namespace engine {
namespace {

// All active areas and obstacles, and a cache of the grounds made from them: valid until one moves, appears or disappears.
struct Grounds {
    std::vector<NavArea*> areas;
    std::vector<NavObstacle*> obstacles;
    std::map<std::pair<float, uint32_t>, std::shared_ptr<const NavMesh>> cut;    // by distance and layers
    uint64_t moves = 0;                                     // of all objects when they were cut
} grounds;

template <class Part>
void Add(std::vector<Part*>& list, Part* part) {
    list.push_back(part);
    grounds.cut.clear();
}
template <class Part>
void Remove(std::vector<Part*>& list, Part* part) {
    std::erase(list, part);
    grounds.cut.clear();
}

}  // namespace

std::shared_ptr<const NavMesh> GroundNow(float distance, uint32_t layers) {
    uint64_t moves = 0;
    for (const NavArea* area : grounds.areas) moves += area->object->Moves();
    for (const NavObstacle* obstacle : grounds.obstacles) moves += obstacle->object->Moves();
    // Stores the new sum while comparing it with the old one. Grounds already handed out survive
    // the clearing, as their users share ownership.
    if (std::exchange(grounds.moves, moves) != moves) grounds.cut.clear();

    // A new key gets a null pointer here, which means that its ground is not made yet.
    auto& ground = grounds.cut[{distance, layers}];
    if (!ground) {
        std::vector<NavMesh::Outline> areas, obstacles;
        for (const NavArea* area : grounds.areas)
            if (layers >> area->object->layer & 1) areas.push_back(area->InWorld());
        for (const NavObstacle* obstacle : grounds.obstacles) obstacles.push_back(obstacle->InWorld(distance));
        ground = std::make_shared<const NavMesh>(areas, obstacles);
    }
    return ground;
}

// --- Areas ---

void NavArea::OnEnabled() { Add(grounds.areas, this); }
void NavArea::OnDisabled() { Remove(grounds.areas, this); }

// A size of 10 by 4 gives (-5, -2), (-5, 2), (5, 2), (5, -2). The corners must go round the
// rectangle, because NavMesh joins each one to the next.
NavMesh::Outline NavArea::InWorld() const {
    Vec2 half = size / 2.0f;
    std::vector<Vec2> corners = outline;
    if (corners.empty()) corners = {-half, {-half.x, half.y}, half, {half.x, -half.y}};
    NavMesh::Outline world;
    for (Vec2 corner : corners) world.push_back(object->ToWorld({corner.x, 0, corner.y}));
    return world;
}

void NavArea::Describe(Type<NavArea>& type) {
    type.Field("size", &NavArea::size);
    type.Field("outline", &NavArea::outline);
}

// --- Obstacles ---

void NavObstacle::OnEnabled() { Add(grounds.obstacles, this); }
void NavObstacle::OnDisabled() { Remove(grounds.obstacles, this); }

// The half axes go through ToWorld and so include the object's turn and scale. `distance` is added
// afterwards, in world units: a half width of 1 with distance 0.3 becomes 1.3.
NavMesh::Outline NavObstacle::InWorld(float distance) const {
    Vec3 middle = object->ToWorld(centre);
    Vec3 across = object->ToWorld(centre + Vec3(size.x / 2, 0, 0)) - middle;
    Vec3 along = object->ToWorld(centre + Vec3(0, 0, size.z / 2)) - middle;
    across += Normalized(across) * distance;
    along += Normalized(along) * distance;
    return {middle - across - along, middle - across + along, middle + across + along, middle + across - along};
}

void NavObstacle::Describe(Type<NavObstacle>& type) {
    type.Field("size", &NavObstacle::size);
    type.Field("centre", &NavObstacle::centre);
}

}  // namespace engine
