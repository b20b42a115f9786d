#pragma once

#include <array>
#include <optional>

#include "traffic/CarData.h"
#include "traffic/Polyline.h"
#include "view/Mesh.h"

namespace police {

// Returns the line with rounded corners. Its first and last point stay where they are.
std::vector<Vec3> Rounded(const std::vector<Vec3>& line);

// A flat band on the ground, which shows the route of a car between two roads. Its vertices are in pairs, one at either side of
// the route.
class RouteRibbon {
public:
    using Pair = std::array<Vec3, 2>;                    // vertices right and left of the route
    using Edges = std::array<const Polyline*, 2>;        // the two edges of a road: the one towards +z, the one towards -z

    std::vector<Pair> pairs;

    // `line`: the route, at least three points; width: half the band's width, in metres.
    RouteRibbon(const std::vector<Vec3>& line, float width);

    // Connects the band to both roads: cuts off the parts that lie on a road, and rounds the corners at both roads.
    void Join(const Edges& from, const Edges& to, CarDirection direction);
    void ReStartPoint(const Edges& from, CarDirection direction);    // cuts off the part that lies on the first road
    void ReEndPoint(const Edges& to, CarDirection direction);        // cuts off the part that lies on the last road
    void AddStartSlider(const Edges& from, CarDirection direction);  // rounds the corner at the first road
    void AddLastSlider(const Edges& to, CarDirection direction);     // rounds the corner at the last road

    void StartAt(float x, CarDirection direction);    // cuts off what lies before this x
    void EndBefore(const Edges& to);        // hides the part that lies on the last road

    // Fills the mesh with the band. The texture's x rises along the band, by 1 / pairs.size() a pair, but not in corners.
    void Show(engine::Mesh& mesh) const;
    // Sinks a shown band: a little around its car, most behind the car. So where bands cross, the one under a car's wheels lies
    // on top. Hides what lies behind the car, or it would cover the roads of others.
    // turn: the car's order of departure, up to 30. The car drives from `before` to `now`.
    static void Stack(engine::Mesh& mesh, int turn, Vec3 before, Vec3 now);

private:
    size_t Inner(CarDirection direction) const { return up == (direction == CarDirection::left) ? 1 : 0; }
    // Cut and Round change the start of the band, where the route turns off the road. side: index in each Pair (0 or 1) of the
    // vertex on the inside of that turn. up: true if the start of the band leads towards +z.
    void Cut(const Edges& road, size_t side, bool up);
    void Round(const Edges& road, size_t side, bool up);
    void Reverse();
    bool up;                                // true: the last piece of the route leads towards +z
    std::optional<float> end;               // z at which the shown band ends
};

// Builds a line of points at equal distances. Each call of execute_step_drawing_sub continues the line towards a new goal. The
// last point may lie up to append_distance before the goal.
class StepDrawer {
public:
    float append_distance = 0.2f;           // distance between two points, metres
    std::vector<Vec3> positions;            // the points so far

    void Clear() { positions.clear(); }
    void execute_step_drawing_sub(Vec3 point);    // adds the points towards this goal
    void executeByPathCalculate(Vec3 point) { execute_step_drawing_sub(point); }
    // Returns a band along the points. width: half the band's width, in metres.
    RouteRibbon GetVertices(float width) const { return {positions, width}; }
    void CreateSphere(Vec3, const std::string&) {}
    static void Describe(Type<StepDrawer>& type) { type.Field("append_distance", &StepDrawer::append_distance); }
};

}  // namespace police
