#pragma once

#include <array>
#include <memory>
#include <vector>

#include "base/Random.h"

namespace police {

enum class CookieType { Red, Yellow, Green, Purple, Blue, Ice, ClueBox };

// What a long chain leaves on the board for a later one. A bomb goes off at once.
enum class CookieEffectType { NoEfeect, AddTime, RowDelete, ColumnDelete, Bomb };

// A cookie as the rules know it.
struct Piece {
    CookieType type = CookieType::Red;
    bool isIceEffect = false;                               // frozen: where others are eaten, it melts
    CookieEffectType Daoju = CookieEffectType::NoEfeect;    // its prop, which fires when it is eaten
    int i = 0, j = 0;                                       // column from the left, row from the bottom
};
using PiecePtr = std::shared_ptr<Piece>;
using Pieces = std::vector<PiecePtr>;

// Cookies eaten together: those of a chain, or what one prop has caught.
struct Bite {
    Pieces cookies;
    CookieType type{};    // of the chain, or of the cookie with the prop
    PiecePtr prop;        // null: a chain
};

// All that happens when a finger lets go.
struct Meal {
    std::vector<Bite> bites;
    Pieces clocks;        // their time props fired
    Pieces melted;
    Pieces left;          // the new cookies with the props that the chain has earned
};

// The cookies on the tray, five by five.
class Board {
public:
    static constexpr int Size = 5;

    PiecePtr Get(int i, int j) const { return cells[size_t(i)][size_t(j)]; }
    void Set(const PiecePtr& cookie, int i, int j);
    void Remove(const Piece& cookie);               // nothing if it isn't there any more
    bool Holds(const Piece& cookie) const { return Get(cookie.i, cookie.j).get() == &cookie; }
    Pieces All() const;                             // column by column

    // Closes the gaps: cookies sink. Gives those that moved, and how many each column lacks.
    std::array<int, Size> SortAndGetMissing(Pieces& moved);

    // Three that make a chain, of the first of these types that has one; empty when no chain is possible.
    Pieces FindChain(const std::vector<CookieType>& types) const;

    Pieces BianLi(const PiecePtr& c) const;         // it and those of its type beside it, three at most

    void Fire(const PiecePtr& cookie, Meal& meal);    // its prop; a blast sets off the props that it meets

private:
    Pieces Line(const Piece& cookie) const;
    void LineDelete(const PiecePtr& cookie, Bite& deleted, Meal& meal);

    std::array<std::array<PiecePtr, Size>, Size> cells;
};

}  // namespace police
