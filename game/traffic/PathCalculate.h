#pragma once

#include "parts/Singleton.h"
#include "traffic/RouteRibbon.h"

namespace police {

// The line along the middle of a road, or along one of the road's edges. The child objects are the points of the line, in
// order. The name of the parent object is the road's number.
class PathCalculate : public Component {
public:
    std::vector<Ref<PathCalculate>> childParh;    // the edges of a road: the one towards +z, the one towards -z
    // false: each child object is a point of the line. true: the line has 100 evenly spaced points, from the first child object
    // to the last.
    bool isCreate = false;
    int roadIndex = -1;                           // the road's number; set when the scene loads

    const std::vector<Vec3>& GetPath() const { return path.Points(); }
    std::vector<Vec3> inversePath() const { return {GetPath().rbegin(), GetPath().rend()}; }    // the points in reverse order
    // Returns the place on the road that is nearest to `point`. A higher `count` is more exact.
    Vec3 NearlyPointInPath(Vec3 point, int count) const { return path.Nearest(point, count); }
    int NearlyIndexInPath(Vec3 point) const { return path.NearestPoint(point); }
    RouteRibbon::Edges Edges() const { return {&childParh.at(0)->path, &childParh.at(1)->path}; }
    static float GetLength(const std::vector<Vec3>& path) { return Polyline(path).Length(); }
    // Returns the points of the road that lie ahead of a car at `point`.
    std::vector<Vec3> GetPathByPosi(Vec3 point, CarDirection carDir) const {
        return path.Beyond(point, carDir == CarDirection::right);
    }

    void OnCreated() override;
    static void Describe(Type<PathCalculate>& type);

private:
    Polyline path;
};

}  // namespace police
