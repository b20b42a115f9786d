#pragma once

#include <vector>

#include "base/Maths.h"

namespace engine {

// The ground to walk on: all areas together, with the obstacles cut out. Areas may touch and overlap. Heights are ignored when
// a path is searched, so one floor cannot be above another. Any thread may use a NavMesh.
class NavMesh {
public:
    using Outline = std::vector<Vec3>;    // vertices in the world, clockwise or not

    // If `areas` is empty, the ground is endless.
    NavMesh(const std::vector<Outline>& areas, const std::vector<Outline>& obstacles);
    ~NavMesh();

    // Returns the points of the shortest path, including both ends. If `to` is off the ground or out of reach, the path
    // ends at the nearest point that can be reached.
    std::vector<Vec3> Path(Vec3 from, Vec3 to) const;

    Vec3 OnGround(Vec3 point) const;      // returns the point at the height of the area there; unchanged without an area

private:
    using Point = glm::dvec2;
    struct Edge;
    struct Strip;
    struct Place;
    static std::vector<double> CutsFor(const std::vector<Edge>& edges);
    static std::vector<Strip> FreeBetween(double left, double right, const std::vector<Edge>& edges, size_t areaCount);
    void Cut(const std::vector<Edge>& edges, size_t areaCount);
    void Join(int left, int right);
    void NumberIslands();
    Place At(Point point, int island = -1) const;
    bool Sees(const Place& from, Point to) const;

    std::vector<Outline> areas;
    std::vector<Strip> strips;      // the ground, cut along z at each vertex and wherever two edges cross
    std::vector<Place> corners;     // vertices that point into the ground: shortest paths bend only there
};

}  // namespace engine
