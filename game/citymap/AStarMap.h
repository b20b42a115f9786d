#pragma once

#include <optional>

#include "citymap/ReporterMap.h"
#include "citymap/RoadGrid.h"

namespace police {

// The cells of the streets, as objects named by their coordinates: "12,3". Finds the way from the officer's car to the
// reporter, some cells a frame.
class AStarMap : public Component {
public:
    using Roads = std::vector<Ref<Object>>;
    Ref<Object> childTrans;                          // the cells
    Ref<Object> Tavik;                               // the car

    // The way back from the goal, when it is found. A newer request ends the one before.
    void GetRoad(std::function<void(Roads)> onComplete);
    void GetRoad(std::function<void(Roads)> onComplete, Vec3 target);    // which later requests keep to
    void SetPointIsCanMove(int i, int j) { grid.SetOpen({i, j}, false); }         // closes the cell
    void SetPointIsCanMove(int i, int j, bool) { grid.SetOpen({i, j}, true); }    // opens it again

    static RoadGrid::Cell GetPointOfRoad(const Object& point);    // by its name

    void OnFirstFrame() override;
    static void Describe(Type<AStarMap>& type);

private:
    Routine go(std::function<void(Roads)> onComplete);
    RoadGrid::Cell nearlyObj(Vec3 target) const;

    RoadGrid grid;
    std::optional<Vec3> targetPoint;                 // without one, where the car parks at the reporter
};

// A cell. Cars may go on from it to any neighbour, or only to those that it names.
class PointOfRoadMap : public Component {
public:
    std::vector<Ref<Object>> canMovePoint;
    static void Describe(Type<PointOfRoadMap>& type) { type.Field("canMovePoint", &PointOfRoadMap::canMovePoint); }
};

// Closes cells while it is there: a barrier across the street.
struct PointData {
    int i = 0, j = 0;
    static void Describe(Type<PointData>& type);
};
class AStarBlockMap : public Component {
public:
    std::vector<PointData> point;
    void OnFirstFrame() override;
    void OnDestroyed() override;
    static void Describe(Type<AStarBlockMap>& type) { type.Field("point", &AStarBlockMap::point); }
};

}  // namespace police
