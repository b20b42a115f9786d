#include "physics/NavMesh.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <queue>
#include <set>
#include <span>

namespace engine {
namespace {

constexpr double Gap = 0.01;       // metres; areas that are closer than this touch
constexpr double Near = 0.001;     // metres; a point that is closer than this to the ground is on it
constexpr double Infinity = std::numeric_limits<double>::infinity();

// The ground as seen from above, rotated by an odd angle: walls and streets are often parallel to x or z, and must not be
// parallel to the cuts.
const double Cos = std::cos(0.2), Sin = std::sin(0.2);
glm::dvec2 Flat(Vec3 v) { return {v.x * Cos - v.z * Sin, v.x * Sin + v.z * Cos}; }
Vec3 Unflat(glm::dvec2 p, float height) { return {float(p.x * Cos + p.y * Sin), height, float(p.y * Cos - p.x * Sin)}; }

glm::dvec2 NearestOn(glm::dvec2 from, glm::dvec2 to, glm::dvec2 point) {
    glm::dvec2 along = to - from;
    double length = glm::dot(along, along);
    return from + along * (length > 0 ? std::clamp(glm::dot(point - from, along) / length, 0.0, 1.0) : 0);
}

}  // namespace

// A side of an outline, from left to right.
struct NavMesh::Edge {
    Point from, to;
    size_t outline;
    bool operator==(const Edge&) const = default;
    double Slope() const { return (to.y - from.y) / (to.x - from.x); }
    double At(double x) const { return from.y + (x - from.x) * Slope(); }
};

// A part of the ground between two cuts and two edges.
struct NavMesh::Strip {
    double left, right;
    Edge low, high;
    std::vector<int> before{}, after{};    // neighbours to the left and to the right
    int island = -1;                       // connected strips have the same number

    // The distance of a point above or below the strip; negative inside.
    double Beyond(Point p) const { return std::max(low.At(p.x) - p.y, p.y - high.At(p.x)); }
    bool Holds(Point p) const { return p.x > left - Near && p.x < right + Near && Beyond(p) < Near; }
    Point Nearest(Point p) const {
        if (Holds(p)) return p;
        Point corners[] = {{left, low.At(left)}, {right, low.At(right)}, {right, high.At(right)},
                           {left, high.At(left)}};
        Point best = corners[0];
        for (int i = 0; i < 4; i++) {
            Point on = NearestOn(corners[i], corners[(i + 1) % 4], p);
            if (glm::distance(on, p) < glm::distance(best, p)) best = on;
        }
        return best;
    }
};

struct NavMesh::Place {
    Point point{0};
    std::vector<int> strips;    // those that it lies in: several at a border
};

NavMesh::NavMesh(const std::vector<Outline>& given, const std::vector<Outline>& obstacles) : areas(given) {
    std::vector<Outline> outlines = areas;
    constexpr float far = 10000;
    if (areas.empty()) outlines = {{{-far, 0, -far}, {far, 0, -far}, {far, 0, far}, {-far, 0, far}}};
    size_t areaCount = outlines.size();
    outlines.insert(outlines.end(), obstacles.begin(), obstacles.end());

    std::vector<Edge> edges;
    for (size_t outline = 0; outline < outlines.size(); outline++)
        for (size_t i = 0; i < outlines[outline].size(); i++) {
            Point a = Flat(outlines[outline][i]), b = Flat(outlines[outline][(i + 1) % outlines[outline].size()]);
            if (a.x > b.x) std::swap(a, b);
            if (b.x - a.x > 1e-9) edges.push_back({a, b, outline});
        }
    Cut(edges, areaCount);
    NumberIslands();
}

NavMesh::~NavMesh() = default;

// --- Cutting ---

// Returns the x of each vertex and each crossing of edges. So the order of edges is the same everywhere between two cuts.
std::vector<double> NavMesh::CutsFor(const std::vector<Edge>& edges) {
    std::vector<double> all, cuts;
    for (const Edge& a : edges) {
        all.insert(all.end(), {a.from.x, a.to.x});
        for (const Edge& b : std::span(edges.data(), &a)) {
            double from = std::max(a.from.x, b.from.x), to = std::min(a.to.x, b.to.x);
            if (from >= to) continue;
            double before = a.At(from) - b.At(from), after = a.At(to) - b.At(to);
            if (before * after < 0) all.push_back(from + (to - from) * before / (before - after));
        }
    }
    std::sort(all.begin(), all.end());
    for (double cut : all)
        if (cuts.empty() || cut - cuts.back() > 1e-6) cuts.push_back(cut);
    return cuts;
}

// Returns the ground between two cuts: inside an area and outside all obstacles.
std::vector<NavMesh::Strip> NavMesh::FreeBetween(double left, double right, const std::vector<Edge>& edges,
                                                 size_t areaCount) {
    double middle = (left + right) / 2;
    std::vector<const Edge*> crossing;
    for (const Edge& edge : edges)
        if (edge.from.x < middle && edge.to.x > middle) crossing.push_back(&edge);
    std::sort(crossing.begin(), crossing.end(), [&](auto a, auto b) { return a->At(middle) < b->At(middle); });

    std::vector<Strip> free;
    std::set<size_t> insideOf;    // outlines by number, areas first
    const Edge* low = nullptr;
    for (const Edge* edge : crossing) {
        if (!insideOf.erase(edge->outline)) insideOf.insert(edge->outline);
        bool isFree = !insideOf.empty() && *insideOf.rbegin() < areaCount;
        if (isFree && !low) {
            low = edge;
        } else if (!isFree && low) {
            auto gap = [&](const Edge& below, const Edge& above) {
                double most = std::max(above.At(left) - below.At(left), above.At(right) - below.At(right));
                return most / std::hypot(1, above.Slope());
            };
            if (!free.empty() && gap(free.back().high, *low) < Gap) free.back().high = *edge;
            else if (gap(*low, *edge) > Near) free.push_back({left, right, *low, *edge});
            low = nullptr;
        }
    }
    return free;
}

void NavMesh::Cut(const std::vector<Edge>& edges, size_t areaCount) {
    std::vector<double> cuts = CutsFor(edges);
    std::vector<int> before, now;    // the strips to the left of a cut and to its right
    for (size_t i = 0; i + 1 < cuts.size(); i++) {
        now.clear();
        for (Strip& free : FreeBetween(cuts[i], cuts[i + 1], edges, areaCount)) {
            auto same = std::find_if(before.begin(), before.end(), [&](int last) {
                return strips[size_t(last)].low == free.low && strips[size_t(last)].high == free.high;
            });
            if (same != before.end()) {    // it continues unchanged
                strips[size_t(*same)].right = free.right;
                now.push_back(*same);
                continue;
            }
            now.push_back(int(strips.size()));
            strips.push_back(std::move(free));
            for (int last : before) Join(last, now.back());
        }
        before.swap(now);
    }
}

// Makes two strips neighbours if they share a border, and finds the corners there.
void NavMesh::Join(int left, int right) {
    Strip &a = strips[size_t(left)], &b = strips[size_t(right)];
    double x = b.left;
    double low = std::max(a.low.At(x), b.low.At(x)), high = std::min(a.high.At(x), b.high.At(x));
    if (high - low < Near) return;
    a.after.push_back(right);
    b.before.push_back(left);
    auto corner = [&](double y, const Edge& before, const Edge& after, double upwards) {
        bool step = std::abs(before.At(x) - after.At(x)) > Near;
        if (!step && (after.Slope() - before.Slope()) * upwards < 1e-5) return;
        Point point(x, y);
        for (const Place& known : corners)
            if (glm::distance(known.point, point) < Near) return;
        corners.push_back({point, {}});
    };
    corner(high, a.high, b.high, 1);
    corner(low, a.low, b.low, -1);
}

void NavMesh::NumberIslands() {
    int count = 0;
    for (size_t first = 0; first < strips.size(); first++) {
        if (strips[first].island >= 0) continue;
        std::vector<int> next{int(first)};
        while (!next.empty()) {
            Strip& strip = strips[size_t(next.back())];
            next.pop_back();
            if (strip.island >= 0) continue;
            strip.island = count;
            for (const auto* side : {&strip.before, &strip.after}) next.insert(next.end(), side->begin(), side->end());
        }
        count++;
    }
    for (Place& corner : corners) corner = At(corner.point);
}

// --- Finding the way ---

// Returns the point, or the nearest one on the ground; with `island`, only on that island.
NavMesh::Place NavMesh::At(Point point, int island) const {
    Place place{point, {}};
    double nearest = Infinity;
    for (const Strip& strip : strips) {
        if (island >= 0 && strip.island != island) continue;
        Point on = strip.Nearest(point);
        if (double distance = glm::distance(on, point); distance < nearest) {
            nearest = distance;
            place.point = on;
            if (distance == 0) break;
        }
    }
    for (size_t i = 0; i < strips.size(); i++)
        if (strips[i].Holds(place.point)) place.strips.push_back(int(i));
    return place;
}

// Whether the straight line to a point is on the ground. Follows it from strip to strip.
bool NavMesh::Sees(const Place& from, Point to) const {
    bool rightwards = to.x > from.point.x;
    for (int at : from.strips)
        for (;;) {
            const Strip& strip = strips[size_t(at)];
            if (strip.Holds(to)) return true;
            double x = rightwards ? strip.right : strip.left;
            if (rightwards ? to.x <= x : to.x >= x) break;
            Point exit(x, from.point.y + (to.y - from.point.y) * (x - from.point.x) / (to.x - from.point.x));
            if (strip.Beyond(exit) > Near) break;
            at = -1;
            double best = Near;
            for (int next : rightwards ? strip.after : strip.before)
                if (double beyond = strips[size_t(next)].Beyond(exit); beyond < best) best = beyond, at = next;
            if (at < 0) break;
        }
    return false;
}

std::vector<Vec3> NavMesh::Path(Vec3 from, Vec3 to) const {
    if (strips.empty()) return {from};
    Place start = At(Flat(from));
    Place goal = At(Flat(to), strips[size_t(start.strips.front())].island);

    // An A* search. A stop holds the shortest known path to a corner or, in the last stop, to the goal.
    struct Stop { double way = Infinity; int last = -1; };
    const int goalNumber = int(corners.size());
    std::vector<Stop> stops(corners.size() + 1);
    auto place = [&](int number) -> const Place& {
        return number < 0 ? start : number == goalNumber ? goal : corners[size_t(number)];
    };
    using Next = std::pair<double, int>;    // the least length of a path through a stop, and the stop's number
    std::priority_queue<Next, std::vector<Next>, std::greater<>> open;
    auto look = [&](int at, double way) {
        for (int next = goalNumber; next >= 0; next--) {
            const Place &here = place(at), &there = place(next);
            double through = way + glm::distance(here.point, there.point);
            double least = through + glm::distance(there.point, goal.point);
            if (through >= stops[size_t(next)].way || least >= stops.back().way) continue;
            if (!Sees(here, there.point)) continue;
            stops[size_t(next)] = {through, at};
            open.push({least, next});
        }
    };
    look(-1, 0);
    while (!open.empty() && open.top().second != goalNumber) {
        auto [least, at] = open.top();
        open.pop();
        double way = stops[size_t(at)].way;
        if (way + glm::distance(place(at).point, goal.point) >= least - 1e-9) look(at, way);
    }

    std::vector<Vec3> path;
    auto add = [&](Point point, float height) { path.push_back(OnGround(Unflat(point, height))); };
    add(goal.point, to.y);
    for (int at = stops.back().last; at >= 0; at = stops[size_t(at)].last) add(place(at).point, from.y);
    if (glm::distance(start.point, Flat(from)) > Near) add(start.point, from.y);
    path.push_back(from);
    std::reverse(path.begin(), path.end());
    return path;
}

Vec3 NavMesh::OnGround(Vec3 point) const {
    // The area that contains the point, or whose edge is nearest.
    const Outline* ground = nullptr;
    double nearest = Gap;
    Point at = Flat(point);
    for (const Outline& area : areas) {
        bool inside = false;
        double beside = Infinity;
        for (size_t i = 0; i < area.size(); i++) {
            Point a = Flat(area[i]), b = Flat(area[(i + 1) % area.size()]);
            beside = std::min(beside, glm::distance(at, NearestOn(a, b, at)));
            if ((a.y > at.y) != (b.y > at.y) && at.x < a.x + (b.x - a.x) * (at.y - a.y) / (b.y - a.y)) inside = !inside;
        }
        if (inside) beside = 0;
        if (beside < nearest) nearest = beside, ground = &area;
    }
    if (!ground) return point;
    const Vec3 first = (*ground)[0], up = glm::cross((*ground)[1] - first, (*ground)[2] - first);
    if (up.y != 0) point.y = first.y - (up.x * (point.x - first.x) + up.z * (point.z - first.z)) / up.y;
    return point;
}

}  // namespace engine
