#pragma once

#include "parts/Singleton.h"
#include "traffic/RouteRibbon.h"

namespace police {

// A road, or the line along one of its edges. Its children are its points, in order; its parent's name is its number.
class PathCalculate : public Component {
public:
    std::vector<Ref<PathCalculate>> childParh;    // a road's edges: the one towards +z, the one towards -z
    bool isCreate = false;                        // only the ends are given: 100 points are created between them
    int roadIndex = -1;

    const std::vector<Vec3>& GetPath() const { return path.Points(); }
    std::vector<Vec3> inversePath() const { return {GetPath().rbegin(), GetPath().rend()}; }
    Vec3 NearlyPointInPath(Vec3 point, int count) const { return path.Nearest(point, count); }
    int NearlyIndexInPath(Vec3 point) const { return path.NearestPoint(point); }
    RouteRibbon::Edges Edges() const { return {&childParh.at(0)->path, &childParh.at(1)->path}; }
    static float GetLength(const std::vector<Vec3>& path) { return Polyline(path).Length(); }
    std::vector<Vec3> GetPathByPosi(Vec3 point, CarDirection carDir) const {    // the part ahead of a car there
        return path.Beyond(point, carDir == CarDirection::right);
    }

    void OnCreated() override;
    static void Describe(Type<PathCalculate>& type);

private:
    Polyline path;
};

}  // namespace police
