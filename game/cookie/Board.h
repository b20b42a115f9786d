#pragma once

#include <array>
#include <memory>
#include <vector>

#include "base/Random.h"

namespace police {

enum class CookieType { Red, Yellow, Green, Purple, Blue, Ice, ClueBox };

// Props are bonuses: a long chain leaves one on the board for a later chain. A bomb explodes at once.
enum class CookieEffectType { NoEfeect, AddTime, RowDelete, ColumnDelete, Bomb };

// A cookie in the rules; `Cookie` shows it.
struct Piece {
    CookieType type = CookieType::Red;
    bool isIceEffect = false;                               // frozen: melts instead of being eaten
    CookieEffectType Daoju = CookieEffectType::NoEfeect;    // its prop, which fires when it is eaten
    int i = 0, j = 0;                                       // column from the left, row from the bottom
};
using PiecePtr = std::shared_ptr<Piece>;
using Pieces = std::vector<PiecePtr>;

// Cookies eaten together, by a chain or by one prop.
struct Bite {
    Pieces cookies;
    CookieType type{};    // of the chain, or of the cookie with the prop
    PiecePtr prop;        // null: a chain
};

// Everything that happens when the finger releases a chain.
struct Meal {
    std::vector<Bite> bites;
    Pieces clocks;        // cookies whose time prop fired
    Pieces melted;
    Pieces left;          // the new cookies with the props that the chain has earned
};

// The cookies on the tray, five by five.
class Board {
public:
    static constexpr int Size = 5;

    PiecePtr Get(int i, int j) const { return cells[size_t(i)][size_t(j)]; }
    void Set(const PiecePtr& cookie, int i, int j);
    void Remove(const Piece& cookie);               // does nothing if it is no longer there
    bool Holds(const Piece& cookie) const { return Get(cookie.i, cookie.j).get() == &cookie; }
    Pieces All() const;                             // column by column

    // Lets cookies sink into the gaps and adds them to `moved`. Returns how many each column lacks.
    std::array<int, Size> SortAndGetMissing(Pieces& moved);

    // Returns three cookies that make a chain, of the first possible type in `types`; empty if there is none.
    Pieces FindChain(const std::vector<CookieType>& types) const;

    Pieces BianLi(const PiecePtr& c) const;         // c and its neighbours of the same type, three at most

    void Fire(const PiecePtr& cookie, Meal& meal);    // fires its prop; a blast also fires the props that it hits

private:
    Pieces Line(const Piece& cookie) const;
    void LineDelete(const PiecePtr& cookie, Bite& deleted, Meal& meal);

    std::array<std::array<PiecePtr, Size>, Size> cells;
};

}  // namespace police
