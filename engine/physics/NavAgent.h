#pragma once

#include <memory>
#include <vector>

#include "physics/NavMesh.h"
#include "world/Object.h"

namespace engine {

// Walks its object to a destination, on the shortest path over the ground of the scene's NavAreas. The object turns to
// its walking direction, and walks more slowly until it faces that way.
//
//     agent->Go(door->Position());          // from now on, Remaining() is the distance still to walk
//     ...
//     if (agent->Arrived()) Knock();
//
// After arrival, the agent no longer moves the object. Disabling the agent clears the destination.
class NavAgent : public Component {
public:
    float speed = 1.5f;              // metres a second
    float turning = 360;             // degrees a second; 0: the object never turns
    float stopping = 0.1f;           // Arrived() is true at less than this distance to the destination, metres; above 0
    float radius = 0.3f;             // least distance between the object's centre and obstacles, metres
    uint32_t layers = ~0u;           // bit n: may enter NavAreas whose object is in layer n

    void Go(Vec3 destination);       // starts to walk there, or to the nearest point that can be reached
    void GoTo(std::string name);     // starts to walk to the object of that name, if it exists; for calls in scene files
    float Remaining() const;         // metres still to walk; 0 without a destination
    bool Arrived() const { return Remaining() < stopping; }
    void Move(Vec3 way);             // moves the object by `way` at once, but never off the ground
    void Stop() { stopped = true; }  // stands still until Resume, which walks on to the destination
    void Resume() { stopped = false; }

    void OnFrame() override;
    void OnDisabled() override;
    static void Describe(Type<NavAgent>& type);

private:
    std::shared_ptr<const NavMesh> ground;
    std::vector<Vec3> path;          // the points still to pass, the destination first
    Vec3 stands{0};                  // where the agent last placed the object
    bool stopped = false;
};

}  // namespace engine
