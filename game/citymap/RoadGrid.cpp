#include "citymap/RoadGrid.h"

#include <algorithm>
#include <cstdlib>

namespace police {

void RoadGrid::SetOpen(Cell cell, bool open) {
    if (auto road = cells.find(cell); road != cells.end()) road->second.open = open;
}

bool RoadGrid::Road::isPointInMovePoint(Cell point) const {
    return onlyTo.empty() || std::ranges::find(onlyTo, point) != onlyTo.end();
}

std::vector<RoadGrid::Cell> RoadGrid::WaysFrom(Cell cell) const {
    auto road = cells.find(cell);
    if (road == cells.end()) return {};
    auto [i, j] = cell;
    std::vector<Cell> ways{{i - 1, j}, {i + 1, j}, {i, j - 1}, {i, j + 1}};
    std::erase_if(ways, [&](Cell next) {
        auto there = cells.find(next);
        return there == cells.end() || !there->second.open || !road->second.isPointInMovePoint(next);
    });
    return ways;
}

RoadSearch::RoadSearch(const RoadGrid& grid, Cell from, Cell to) : grid(grid), start(from), goal(to), open{{from, from, 0}} {}

int RoadSearch::PointMap::Least(Cell goal) const {
    return cost + std::abs(cell.first - goal.first) + std::abs(cell.second - goal.second);
}

bool RoadSearch::Step() {
    if (open.empty() || (!closed.empty() && closed.back().cell == goal)) return false;
    // Of equally good cells, takes the newest: it has usually come farthest.
    auto next = std::min_element(open.rbegin(), open.rend(), [&](auto& a, auto& b) { return a.Least(goal) < b.Least(goal); });
    closed.push_back(*next);
    open.erase(std::next(next).base());
    const PointMap now = closed.back();
    for (Cell cell : grid.WaysFrom(now.cell)) {
        if (std::ranges::find(closed, cell, &PointMap::cell) != closed.end()) continue;
        auto known = std::ranges::find(open, cell, &PointMap::cell);
        if (known == open.end()) open.push_back({cell, now.cell, now.cost + 1});
        else if (now.cost + 1 < known->cost) *known = {cell, now.cell, now.cost + 1};
    }
    return now.cell != goal;
}

std::vector<RoadSearch::Cell> RoadSearch::Route() const {
    if (closed.empty()) return {};
    std::vector<Cell> route{closed.back().cell};
    while (route.back() != start) route.push_back(std::ranges::find(closed, route.back(), &PointMap::cell)->from);
    return route;
}

}  // namespace police
