#include "traffic/RouteRibbon.h"

#include <algorithm>

#include "foundation/Geometry.h"

namespace police {

constexpr int Samples = 1000;         // of a road's edge
constexpr float RoundingStep = 0.2f;

std::vector<Vec3> EvenSteps(std::span<const Vec3> through, float step) {
    std::vector<Vec3> points;
    for (Vec3 next : through) {
        if (points.empty()) points.push_back(next);
        for (float left; (left = glm::distance(points.back(), next)) > step;)
            points.push_back(points.back() + (next - points.back()) * (step / left));
    }
    return points;
}

std::vector<Vec3> Rounded(const std::vector<Vec3>& line) {
    constexpr size_t Reach = 7;    // points to either side that each is drawn towards
    std::vector<Vec3> rounded;
    for (size_t i = 0; i < line.size(); i++) {
        size_t reach = std::min({Reach, i, line.size() - 1 - i});
        Vec3 sum(0);
        for (size_t j = i - reach; j <= i + reach; j++) sum += line[j];
        rounded.push_back(sum / float(2 * reach + 1));
    }
    return rounded;
}

RouteRibbon::RouteRibbon(const std::vector<Vec3>& line, float width) {
    size_t last = line.size() - 1;
    for (size_t i = 0; i <= last; i++) {
        size_t ahead = i == last ? last - 1 : i + 1, behind = i == last ? last - 2 : i > 0 ? i - 1 : 0;
        Vec3 way = Normalized(line[ahead] - line[behind]), right{way.z, 0, -way.x};
        pairs.push_back({line[i] + right * width, line[i] - right * width});
    }
}

void RouteRibbon::Join(const Edges& from, const Edges& to, CarDirection direction) {
    const Pair &last = pairs.back(), &before = pairs[pairs.size() - 2];
    bool up = last[0].z + last[1].z > before[0].z + before[1].z;
    size_t side = up == (direction == CarDirection::left) ? 1 : 0;
    bool cuts = direction != CarDirection::None;
    if (cuts) Cut(from, side, up);
    Reverse();
    if (cuts) Cut(to, 1 - side, !up);
    Round(to, 1 - side, !up);
    Reverse();
    Round(from, side, up);
}

void RouteRibbon::Reverse() { std::reverse(pairs.begin(), pairs.end()); }

void RouteRibbon::Cut(const Edges& road, size_t side, bool up) {
    const Polyline &near = *road[up ? 0 : 1], &far = *road[up ? 1 : 0];
    Vec3 crossing = near.Nearest(pairs.front()[side], Samples), outside = pairs.front()[side];
    for (size_t i = pairs.size(); i-- > 0;) {
        Vec3& corner = pairs[i][side];
        if (up ? corner.z < crossing.z : corner.z > crossing.z) corner = {outside.x, corner.y, outside.z};
        else outside = corner;
    }
    pairs.front()[1 - side] = far.Nearest(crossing, Samples);
}

void RouteRibbon::Round(const Edges& road, size_t side, bool up) {
    Vec3 hub = pairs[0][side], from = pairs[0][1 - side], to = pairs[1][1 - side];
    Vec3 middle = (from + to) / 2.0f;
    float chord = glm::distance(from, to);
    int steps = int(chord / RoundingStep);
    if (steps < 1) return;
    Vec3 bow = hub + Normalized(middle - hub) * (glm::distance(hub, middle) + chord / 2);
    float edge = road[up ? 1 : 0]->Nearest(bow, Samples).z;
    bow.z = up ? std::max(bow.z, edge) : std::min(bow.z, edge);

    std::vector<Pair> fan;
    for (Vec3 point : LineIntersect::GetListByBezier(from, bow, to, steps)) {
        fan.emplace_back()[side] = hub;
        fan.back()[1 - side] = point;
    }
    pairs.insert(pairs.begin() + 1, fan.begin(), fan.end());
}

}  // namespace police
