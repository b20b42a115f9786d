#include "traffic/RouteRibbon.h"

#include <algorithm>

#include "parts/Geometry.h"

namespace police {

constexpr int Samples = 1000;         // of a road's edge
constexpr float RoundingStep = 0.2f;
constexpr float Rise = 0.002f;        // metres from end to end: where a band crosses itself, one part lies above the other

void StepDrawer::execute_step_drawing_sub(Vec3 point) {
    if (positions.empty()) positions.push_back(point);
    for (float left; (left = glm::distance(positions.back(), point)) > append_distance;)
        positions.push_back(positions.back() + (point - positions.back()) * (append_distance / left));
}

std::vector<Vec3> Rounded(const std::vector<Vec3>& line) {
    constexpr size_t Reach = 7;    // number of points at either side to average
    std::vector<Vec3> rounded;
    for (size_t i = 0; i < line.size(); i++) {
        size_t reach = std::min({Reach, i, line.size() - 1 - i});
        Vec3 sum(0);
        for (size_t j = i - reach; j <= i + reach; j++) sum += line[j];
        rounded.push_back(sum / float(2 * reach + 1));
    }
    return rounded;
}

RouteRibbon::RouteRibbon(const std::vector<Vec3>& line, float width) : up(line.end()[-1].z > line.end()[-2].z) {
    size_t last = line.size() - 1;
    for (size_t i = 0; i <= last; i++) {
        size_t ahead = i == last ? last - 1 : i + 1, behind = i == last ? last - 2 : i > 0 ? i - 1 : 0;
        Vec3 way = Normalized(line[ahead] - line[behind]), right{way.z, 0, -way.x};
        pairs.push_back({line[i] + right * width, line[i] - right * width});
    }
}

void RouteRibbon::Join(const Edges& from, const Edges& to, CarDirection direction) {
    ReStartPoint(from, direction);
    ReEndPoint(to, direction);
    AddStartSlider(from, direction);
    AddLastSlider(to, direction);
}

void RouteRibbon::ReStartPoint(const Edges& from, CarDirection direction) {
    if (direction != CarDirection::None) Cut(from, Inner(direction), up);
}

void RouteRibbon::ReEndPoint(const Edges& to, CarDirection direction) {
    if (direction == CarDirection::None) return;
    Reverse();
    Cut(to, 1 - Inner(direction), !up);
    Reverse();
}

void RouteRibbon::AddStartSlider(const Edges& from, CarDirection direction) { Round(from, Inner(direction), up); }

void RouteRibbon::AddLastSlider(const Edges& to, CarDirection direction) {
    Reverse();
    Round(to, 1 - Inner(direction), !up);
    Reverse();
}

void RouteRibbon::StartAt(float x, CarDirection direction) {
    for (Pair& pair : pairs)
        for (Vec3& corner : pair) corner.x = direction == CarDirection::right ? std::min(corner.x, x) : std::max(corner.x, x);
}

void RouteRibbon::EndBefore(const Edges& to) {
    constexpr float Overlap = 0.1f;    // the band lies higher than the road: without it, a gap would be seen between them
    end = to[up ? 1 : 0]->Points().front().z + (up ? Overlap : -Overlap);
}

void RouteRibbon::Show(engine::Mesh& mesh) const {
    mesh.positions.clear();
    mesh.coordinates.clear();
    mesh.parts.assign(1, {});
    const uint32_t count = uint32_t(pairs.size());
    float covered = 0;    // pairs; in a corner, where one side stands still, the line in the middle would become a staircase
    for (uint32_t i = 0; i < count; i++) {
        if (i > 0 && pairs[i][0] != pairs[i - 1][0] && pairs[i][1] != pairs[i - 1][1]) covered++;
        for (uint32_t side : {0, 1}) {
            const Vec3 corner = pairs[i][side], other = pairs[i][1 - side];
            const bool isBeyond = end && (up ? corner.z > *end : corner.z < *end);
            const float width = isBeyond ? engine::Clamp01((*end - other.z) / (corner.z - other.z)) : 1;    // fraction that shows
            mesh.positions.push_back(engine::Lerp(other, corner, width) + Vec3(0, Rise * float(i) / float(count), 0));
            mesh.coordinates.push_back({covered / float(count), side ? width : 1 - width});
        }
        if (i + 1 == count) break;
        uint32_t at = 2 * i;
        mesh.parts[0].insert(mesh.parts[0].end(), {at, at + 1, at + 3, at + 3, at + 2, at});
    }
    mesh.normals.assign(mesh.positions.size(), Vec3(0, 1, 0));
    mesh.colours.assign(mesh.positions.size(), 0xFFFFFFFF);
    mesh.Changed();
}

void RouteRibbon::Stack(engine::Mesh& mesh, int turn, Vec3 before, Vec3 now) {
    constexpr float Tail = -2, Ahead = 3;                  // from the car's middle; all in metres
    constexpr float Fade = -0.3f, Gone = -2.7f;            // the band ends between them, in an arc: see its texture
    constexpr float Layer = 0.015f, Lowest = 0.05f;
    const Vec3 way = Normalized(now - before);
    if (way == Vec3(0)) return;
    const float order = 0.0005f * float(turn);
    const size_t count = mesh.positions.size();
    for (size_t i = 0; i < count; i++) {
        Vec3& corner = mesh.positions[i];
        const float distance = glm::dot(corner - now, way);
        const float depth = distance < Tail ? Lowest - order : distance < Ahead ? order : order + Layer;
        corner.y = Rise * float(i) / float(count) - depth;
        mesh.colours[i] = 0xFFFFFF | uint32_t(255 * engine::Clamp01((distance - Gone) / (Fade - Gone))) << 24;
    }
    mesh.Changed();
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
