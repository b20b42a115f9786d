#pragma once

#include <array>

#include "traffic/CarData.h"
#include "traffic/Polyline.h"
#include "view/Mesh.h"

namespace police {

// Returns the line with rounded corners. The ends stay where they are.
std::vector<Vec3> Rounded(const std::vector<Vec3>& line);

// A flat band on the ground along a line: the route of a car. Its vertices are in pairs, one at either side.
class RouteRibbon {
public:
    using Pair = std::array<Vec3, 2>;                    // right and left of the line
    using Edges = std::array<const Polyline*, 2>;        // of a road, at +z and at -z

    std::vector<Pair> pairs;

    RouteRibbon(const std::vector<Vec3>& line, float width);    // needs three points; width: half the band's

    // Connects the band to both roads: cuts off the parts that lie on them, and rounds its corners there.
    void Join(const Edges& from, const Edges& to, CarDirection direction);
    void ReStartPoint(const Edges& from, CarDirection direction);    // only cuts its start
    void ReEndPoint(const Edges& to, CarDirection direction);        // only cuts its end
    void AddStartSlider(const Edges& from, CarDirection direction);  // only rounds its start
    void AddLastSlider(const Edges& to, CarDirection direction);

    void RoundEnds();                       // adds a half circle at each end

    void Show(engine::Mesh& mesh) const;    // fills the mesh; the texture runs along it once, without the round ends

private:
    size_t Inner(CarDirection direction) const { return up == (direction == CarDirection::left) ? 1 : 0; }
    // At its start. side: the vertex of each pair that lies in the inner curve; up: the band leads towards +z there.
    void Cut(const Edges& road, size_t side, bool up);
    void Round(const Edges& road, size_t side, bool up);
    void Reverse();
    void AddMoon();                         // half circle at its start
    bool up;    // its end leads towards +z
    std::array<size_t, 2> bends{};          // number of pairs in its rounded start and end
};

// Draws a line towards one point after another, in even steps. It ends less than a step before the last point.
class StepDrawer {
public:
    float append_distance = 0.2f;           // metres
    std::vector<Vec3> positions;            // the line

    void Clear() { positions.clear(); }
    void execute_step_drawing_sub(Vec3 point);
    void executeByPathCalculate(Vec3 point) { execute_step_drawing_sub(point); }
    RouteRibbon GetVertices(float width) const { return {positions, width}; }    // along the line
    void CreateSphere(Vec3, const std::string&) {}
    static void Describe(Type<StepDrawer>& type) { type.Field("append_distance", &StepDrawer::append_distance); }
};

}  // namespace police
