#pragma once

#include <memory>
#include <vector>

#include "physics/NavMesh.h"
#include "world/Object.h"

namespace engine {

// Ground on which NavAgents may walk: a rectangle around the object, or any polygon. Areas that touch or overlap form one
// ground. In a scene without areas, agents may walk everywhere. An agent only enters areas whose object is in one of
// NavAgent::layers.
class NavArea : public Component {
public:
    Vec2 size{10, 10};               // along x and z
    // If set, replaces the rectangle by a polygon: x and z of its vertices relative to the object, clockwise or not.
    std::vector<Vec2> outline;

    NavMesh::Outline InWorld() const;    // the area's vertices in the world
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Type<NavArea>& type);
};

// A box that NavAgents walk around.
class NavObstacle : public Component {
public:
    Vec3 size{1, 1, 1}, centre{0};

    NavMesh::Outline InWorld(float distance) const;    // the box's outline seen from above, enlarged by `distance` on all sides
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Type<NavObstacle>& type);
};

// Returns the current ground: the areas in `layers`, except for places that are nearer than `distance` to an obstacle.
std::shared_ptr<const NavMesh> GroundNow(float distance, uint32_t layers = ~0u);

}  // namespace engine
