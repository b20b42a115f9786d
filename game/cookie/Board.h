#pragma once

#include <array>
#include <memory>
#include <vector>

#include "base/Random.h"

namespace police {

// Cookies of the type ClueBox break the ice around the three boxes that contain the clues. The type Ice is not used: a frozen
// cookie keeps its own type.
enum class CookieType { Red, Yellow, Green, Purple, Blue, Ice, ClueBox };

// The child eats cookies by linking neighbours of the same type into a chain. A long chain earns a prop: a bonus that lies on a
// new cookie, and takes effect when that cookie is eaten. Only the bomb explodes at once.
enum class CookieEffectType { NoEfeect, AddTime, RowDelete, ColumnDelete, Bomb };

// A cookie on the board. The component `Cookie` shows it on the screen.
struct Piece {
    CookieType type = CookieType::Red;
    bool isIceEffect = false;                               // frozen: eating it only melts its ice
    CookieEffectType Daoju = CookieEffectType::NoEfeect;    // prop on this cookie; takes effect when the cookie is eaten
    int i = 0, j = 0;                                       // column `i`, 0 at the left; row `j`, 0 at the bottom
};
using PiecePtr = std::shared_ptr<Piece>;
using Pieces = std::vector<PiecePtr>;

// Cookies that a chain or a prop removes together.
struct Bite {
    Pieces cookies;
    CookieType type{};    // type of the chain's cookies, or of the cookie with the prop
    PiecePtr prop;        // the cookie whose prop removes `cookies`; null if a chain removes them
};

// Everything that an eaten chain or a triggered prop does to the board.
struct Meal {
    std::vector<Bite> bites;
    Pieces clocks;        // cookies whose AddTime prop was triggered
    Pieces melted;        // frozen cookies that lose their ice and stay on the board
    Pieces left;          // new cookies that carry the props earned by the chain
};

// The 5 x 5 cells of the tray. Each holds a cookie or is empty.
class Board {
public:
    static constexpr int Size = 5;

    PiecePtr Get(int i, int j) const { return cells[size_t(i)][size_t(j)]; }
    void Set(const PiecePtr& cookie, int i, int j);
    void Remove(const Piece& cookie);               // does nothing if the cookie is no longer on the board
    bool Holds(const Piece& cookie) const { return Get(cookie.i, cookie.j).get() == &cookie; }
    Pieces All() const;                             // all cookies, column by column

    // Lets cookies sink into the gaps below them. `moved` receives the cookies that have sunk. Returns the number of empty
    // cells in each column.
    std::array<int, Size> SortAndGetMissing(Pieces& moved);

    // Returns three cookies that can be linked. Tries `types` in their order. Empty if no chain is possible.
    Pieces FindChain(const std::vector<CookieType>& types) const;

    Pieces BianLi(const PiecePtr& c) const;         // returns c and up to two of its neighbours of the same type

    // Triggers the cookie's prop and adds the result to `meal`; a blast also triggers the props that it hits.
    void Fire(const PiecePtr& cookie, Meal& meal);

private:
    Pieces Line(const Piece& cookie) const;
    void LineDelete(const PiecePtr& cookie, Bite& deleted, Meal& meal);

    std::array<std::array<PiecePtr, Size>, Size> cells;
};

}  // namespace police
