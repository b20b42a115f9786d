#pragma once

#include <map>
#include <utility>
#include <vector>

namespace police {

// The streets as cells with integer coordinates. From a cell, cars can drive to its four neighbours, or only to those in
// `onlyTo` if that list isn't empty.
class RoadGrid {
public:
    using Cell = std::pair<int, int>;

    void Add(Cell cell, std::vector<Cell> onlyTo = {}) { cells[cell] = {std::move(onlyTo), true}; }
    void SetOpen(Cell cell, bool open);
    std::vector<Cell> WaysFrom(Cell cell) const;    // the open cells to which cars can drive from `cell`

private:
    struct Road {
        std::vector<Cell> onlyTo;
        bool open = true;
        bool isPointInMovePoint(Cell point) const;    // true if cars may drive from this cell to `point`
    };
    std::map<Cell, Road> cells;
};

// Finds the shortest route between two cells (A*). Each Step() searches one cell.
class RoadSearch {
public:
    using Cell = RoadGrid::Cell;
    RoadSearch(const RoadGrid& grid, Cell from, Cell to);

    bool Step();                         // false when the search has ended
    // Returns the cells from the goal back to the start. If no route exists, the list begins with the last cell searched.
    std::vector<Cell> Route() const;

private:
    struct PointMap {
        Cell cell, from;
        int cost;
        int Least(Cell goal) const;      // shortest possible length of a route from start to goal that uses this cell
    };
    const RoadGrid& grid;
    Cell start, goal;
    std::vector<PointMap> open, closed;   // open: cells still to search; closed: cells already searched
};

}  // namespace police
