#pragma once

#include <map>
#include <utility>
#include <vector>

namespace police {

// The streets as cells with integer coordinates. A cell leads to its four neighbours, or only to those in `onlyTo`.
class RoadGrid {
public:
    using Cell = std::pair<int, int>;

    void Add(Cell cell, std::vector<Cell> onlyTo = {}) { cells[cell] = {std::move(onlyTo), true}; }
    void SetOpen(Cell cell, bool open);
    std::vector<Cell> WaysFrom(Cell cell) const;    // the open cells to which it leads

private:
    struct Road {
        std::vector<Cell> onlyTo;
        bool open = true;
        bool isPointInMovePoint(Cell point) const;    // true if the neighbour may be entered from here
    };
    std::map<Cell, Road> cells;
};

// Finds the shortest way (A*), one cell per step.
class RoadSearch {
public:
    using Cell = RoadGrid::Cell;
    RoadSearch(const RoadGrid& grid, Cell from, Cell to);

    bool Step();                         // false when the search has ended
    std::vector<Cell> Route() const;     // from the goal back to the start; if there is no way, from the last cell searched

private:
    struct PointMap {
        Cell cell, from;
        int cost;
        int Least(Cell goal) const;      // shortest possible length of the whole way through this cell
    };
    const RoadGrid& grid;
    Cell start, goal;
    std::vector<PointMap> open, closed;   // cells to search, cells searched; each in the order of arrival
};

}  // namespace police
