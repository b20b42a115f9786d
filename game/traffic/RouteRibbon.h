#pragma once

#include <array>

#include "traffic/CarData.h"
#include "traffic/Polyline.h"
#include "view/Mesh.h"

namespace police {

// The same line with its corners rounded; the ends stay.
std::vector<Vec3> Rounded(const std::vector<Vec3>& line);

// A flat band along a line on the ground: the way that a car takes. Its corners lie in pairs across it.
class RouteRibbon {
public:
    using Pair = std::array<Vec3, 2>;                    // for who goes towards +z: right, left
    using Edges = std::array<const Polyline*, 2>;        // of a road: towards +z, towards -z

    std::vector<Pair> pairs;

    RouteRibbon(const std::vector<Vec3>& line, float width);    // half as wide as the band; three points at least

    // Makes it leave one road and run into the other: cuts off what lies on them, and rounds the ends.
    void Join(const Edges& from, const Edges& to, CarDirection direction);
    void ReStartPoint(const Edges& from, CarDirection direction);    // only the cut at its start
    void ReEndPoint(const Edges& to, CarDirection direction);        // and at its end
    void AddStartSlider(const Edges& from, CarDirection direction);  // only the rounding there
    void AddLastSlider(const Edges& to, CarDirection direction);

    void RoundEnds();                       // a half moon at either end

    void Show(engine::Mesh& mesh) const;    // which shows nothing else then; a picture lies along it once, not on its bends

private:
    size_t Inner(CarDirection direction) const { return up == (direction == CarDirection::left) ? 1 : 0; }
    // At its beginning. side: which of a pair lies in the inner curve; up: that end opens towards +z.
    void Cut(const Edges& road, size_t side, bool up);
    void Round(const Edges& road, size_t side, bool up);
    void Reverse();
    void AddMoon();                         // at its beginning
    bool up;    // it ends towards +z
    std::array<size_t, 2> bends{};          // pairs of its round beginning and end
};

// Draws a line from point to point in even steps. What is left before a point, less than a step, is carried on to the next.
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
