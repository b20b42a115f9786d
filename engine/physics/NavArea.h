#pragma once

#include <memory>
#include <vector>

#include "physics/NavMesh.h"
#include "world/Object.h"

namespace engine {

// Where agents may walk: a rectangle around the object, or any outline. Areas that touch or overlap are one ground. A
// scene without any is open on all sides. The object's layer says who may go there: cars keep to the layer of the roads.
class NavArea : public Component {
public:
    Vec2 size{10, 10};               // along x and z
    std::vector<Vec2> outline;       // x and z of its corners, either way round; in place of the rectangle

    NavMesh::Outline InWorld() const;
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Type<NavArea>& type);
};

// A box that agents walk around.
class NavObstacle : public Component {
public:
    Vec3 size{1, 1, 1}, centre{0};

    NavMesh::Outline InWorld(float distance) const;    // around it, at that distance
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Type<NavObstacle>& type);
};

// The ground as areas of those layers and obstacles lie now, for the middle of somebody who keeps that distance from
// obstacles.
std::shared_ptr<const NavMesh> GroundNow(float distance, uint32_t layers = ~0u);

}  // namespace engine
