#pragma once

#include <optional>

#include "citymap/ReporterMap.h"
#include "citymap/RoadGrid.h"

namespace police {

// Finds the way from the officer's car to the reporter, on a grid of street cells. Each cell is an object named by its
// coordinates: "12,3".
class AStarMap : public Component {
public:
    using Roads = std::vector<Ref<Object>>;
    Ref<Object> childTrans;                          // its children are the cells
    Ref<Object> Tavik;                               // the car

    // Searches the way and passes its cells to onComplete, from the goal back to the car. A new request cancels the last one.
    void GetRoad(std::function<void(Roads)> onComplete);
    void GetRoad(std::function<void(Roads)> onComplete, Vec3 target);    // to `target`, as do later requests
    void SetPointIsCanMove(int i, int j) { grid.SetOpen({i, j}, false); }         // closes the cell
    void SetPointIsCanMove(int i, int j, bool) { grid.SetOpen({i, j}, true); }    // opens it again

    static RoadGrid::Cell GetPointOfRoad(const Object& point);    // by its name

    void OnFirstFrame() override;
    static void Describe(Type<AStarMap>& type);

private:
    Routine go(std::function<void(Roads)> onComplete);
    RoadGrid::Cell nearlyObj(Vec3 target) const;

    RoadGrid grid;
    std::optional<Vec3> targetPoint;                 // null: where the car parks at the reporter
};

// The neighbours to which cars may drive from a cell. Without this component, or if the list is empty, they may drive to all.
class PointOfRoadMap : public Component {
public:
    std::vector<Ref<Object>> canMovePoint;
    static void Describe(Type<PointOfRoadMap>& type) { type.Field("canMovePoint", &PointOfRoadMap::canMovePoint); }
};

struct PointData {
    int i = 0, j = 0;
    static void Describe(Type<PointData>& type);
};
// A barrier across a street. Its cells are closed until it is destroyed.
class AStarBlockMap : public Component {
public:
    std::vector<PointData> point;
    void OnFirstFrame() override;
    void OnDestroyed() override;
    static void Describe(Type<AStarBlockMap>& type) { type.Field("point", &AStarBlockMap::point); }
};

}  // namespace police
