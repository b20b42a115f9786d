#pragma once

#include <map>
#include <utility>
#include <vector>

namespace police {

// The streets as cells, by whole coordinates. One is left to its four neighbours, or only to those that it names.
class RoadGrid {
public:
    using Cell = std::pair<int, int>;

    void Add(Cell cell, std::vector<Cell> onlyTo = {}) { cells[cell] = {std::move(onlyTo), true}; }
    void SetOpen(Cell cell, bool open);
    std::vector<Cell> WaysFrom(Cell cell) const;    // to open cells

private:
    struct Road {
        std::vector<Cell> onlyTo;
        bool open = true;
        bool isPointInMovePoint(Cell point) const;    // it may be gone to from here
    };
    std::map<Cell, Road> cells;
};

// Looks for the shortest way, one cell a step.
class RoadSearch {
public:
    using Cell = RoadGrid::Cell;
    RoadSearch(const RoadGrid& grid, Cell from, Cell to);

    bool Step();                         // false once it has come to an end
    std::vector<Cell> Route() const;     // back from the goal; where there is no way, from the last cell that it looked at

private:
    struct PointMap {
        Cell cell, from;
        int cost;
        int Least(Cell goal) const;      // the length of the whole way, if nothing lies in between
    };
    const RoadGrid& grid;
    Cell start, goal;
    std::vector<PointMap> open, closed;   // in the order in which they were reached and left
};

}  // namespace police
