#pragma once

#include <vector>

#include "base/Maths.h"

namespace engine {

// Ground to walk on: areas that may touch and overlap, less what stands in the way. It is seen from above; there is one
// floor. Any thread may ask.
class NavMesh {
public:
    using Outline = std::vector<Vec3>;    // corners in the world, either way round

    // Without any area the ground is open on all sides.
    NavMesh(const std::vector<Outline>& areas, const std::vector<Outline>& obstacles);
    ~NavMesh();

    // The shortest way, from `from` itself to `to`. What lies beside the ground or out of reach is replaced by the
    // nearest point that can be reached: there always is a way.
    std::vector<Vec3> Path(Vec3 from, Vec3 to) const;

    Vec3 OnGround(Vec3 point) const;      // at the height of the area that it lies in, if any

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
    std::vector<Strip> strips;      // the ground, cut from top to bottom at each corner
    std::vector<Place> corners;     // those that point into the ground: a shortest way bends nowhere else
};

}  // namespace engine
