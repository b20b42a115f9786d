#pragma once

#include <memory>
#include <vector>

#include "physics/NavMesh.h"
#include "world/Object.h"

namespace engine {

// Walks its object to a place, the shortest way over the ground that the scene's NavAreas make. It looks where it goes;
// who has to turn round first starts slowly.
//
//     agent->Go(door->Position());          // Remaining() is right at once
//     ...
//     if (agent->Arrived()) Knock();
//
// Once it has arrived it stands. Switched off, it forgets where it was going and leaves the object to others.
class NavAgent : public Component {
public:
    float speed = 1.5f;              // metres a second
    float turning = 360;             // degrees a second; 0: keeps its heading
    float stopping = 0.1f;           // has arrived when less than this remains; above 0
    float radius = 0.3f;             // how far its middle keeps from obstacles
    uint32_t layers = ~0u;           // of the areas that it may enter

    void Go(Vec3 destination);       // or to the nearest point that can be reached
    void GoTo(std::string name);     // to the object of that name: for scene data
    float Remaining() const;         // metres still to walk; 0 without a destination
    bool Arrived() const { return Remaining() < stopping; }
    void Move(Vec3 way);             // at once, also when stopped; along the edge where the ground ends
    void Stop() { stopped = true; }  // keeps the destination
    void Resume() { stopped = false; }

    void OnFrame() override;
    void OnDisabled() override;
    static void Describe(Type<NavAgent>& type);

private:
    std::shared_ptr<const NavMesh> ground;
    std::vector<Vec3> path;          // the corners still to come, the last one first
    Vec3 stands{0};                  // where it has put the object
    bool stopped = false;
};

}  // namespace engine
