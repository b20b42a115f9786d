#pragma once

#include <optional>

#include "citymap/ReporterMap.h"
#include "citymap/RoadGrid.h"

namespace police {

// Finds the route from the officer's car to the reporter (the character who called the police), on a grid of
// street cells. Each cell is an object named by its coordinates: "12,3".
class AStarMap : public Component {
public:
    using Roads = std::vector<Ref<Object>>;
    Ref<Object> childTrans;                          // its children are the cells
    Ref<Object> Tavik;                               // the officer's car

    // Searches for the route and passes its cells to onComplete, from the goal back to the car. If the goal can't be reached,
    // the route leads to another cell. Without a goal, there is no search. A new call cancels a search that hasn't ended.
    void GetRoad(std::function<void(Roads)> onComplete);
    void GetRoad(std::function<void(Roads)> onComplete, Vec3 target);    // `target`: the goal of this and all later searches
    void SetPointIsCanMove(int i, int j) { grid.SetOpen({i, j}, false); }         // closes cell i,j to cars
    void SetPointIsCanMove(int i, int j, bool) { grid.SetOpen({i, j}, true); }    // opens cell i,j again; the bool is ignored

    static RoadGrid::Cell GetPointOfRoad(const Object& point);    // returns the coordinates in a cell's name

    void OnFirstFrame() override;
    static void Describe(Type<AStarMap>& type);

private:
    Routine go(std::function<void(Roads)> onComplete);
    RoadGrid::Cell nearlyObj(Vec3 target) const;

    RoadGrid grid;
    std::optional<Vec3> targetPoint;                 // the goal; if not set, the place where the car parks at the reporter
};

// Lists the neighbouring cells to which cars may drive from the cell with this component. Without the component, or if the
// list is empty, cars may drive to all neighbours.
class PointOfRoadMap : public Component {
public:
    std::vector<Ref<Object>> canMovePoint;
    static void Describe(Type<PointOfRoadMap>& type) { type.Field("canMovePoint", &PointOfRoadMap::canMovePoint); }
};

struct PointData {
    int i = 0, j = 0;
    static void Describe(Type<PointData>& type);
};
// A barrier across a street. It closes the cells in `point` until it is destroyed.
class AStarBlockMap : public Component {
public:
    std::vector<PointData> point;
    void Close();                            // closes the cells at once, instead of a second after the barrier has appeared
    void OnFirstFrame() override;
    void OnDestroyed() override;
    static void Describe(Type<AStarBlockMap>& type) { type.Field("point", &AStarBlockMap::point); }
};

}  // namespace police
