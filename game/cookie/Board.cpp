#include "cookie/Board.h"

#include <algorithm>
#include <cstdlib>

#include "base/Error.h"

namespace police {

void Board::Set(const PiecePtr& cookie, int i, int j) {
    cells[size_t(i)][size_t(j)] = cookie;
    cookie->i = i;
    cookie->j = j;
}

void Board::Remove(const Piece& cookie) {
    if (Holds(cookie)) cells[size_t(cookie.i)][size_t(cookie.j)] = nullptr;
}

Pieces Board::All() const {
    Pieces all;
    for (const auto& column : cells)
        for (const PiecePtr& cookie : column)
            if (cookie) all.push_back(cookie);
    return all;
}

std::array<int, Board::Size> Board::SortAndGetMissing(Pieces& moved) {
    std::array<int, Size> missing{};
    for (int i = 0; i < Size; i++)
        for (int j = 0; j < Size; j++) {
            PiecePtr cookie = Get(i, j);
            if (!cookie) missing[size_t(i)]++;
            else if (int depth = missing[size_t(i)]) {
                Remove(*cookie);
                Set(cookie, i, j - depth);
                moved.push_back(cookie);
            }
        }
    return missing;
}

Pieces Board::FindChain(const std::vector<CookieType>& types) const {
    Pieces all = All();
    for (CookieType type : types)
        for (const PiecePtr& middle : all) {
            if (middle->type != type) continue;
            if (Pieces chain = BianLi(middle); chain.size() == 3) return chain;
        }
    return {};
}

Pieces Board::BianLi(const PiecePtr& c) const {
    Pieces found{c};
    for (const PiecePtr& other : All()) {
        if (other == c || other->type != c->type || std::abs(other->i - c->i) > 1 || std::abs(other->j - c->j) > 1) continue;
        found.push_back(other);
        if (found.size() == 3) break;
    }
    return found;
}

// Returns the cookies that the prop reaches.
Pieces Board::Line(const Piece& cookie) const {
    Pieces line = All();
    std::erase_if(line, [&](const PiecePtr& other) {
        switch (cookie.Daoju) {
            case CookieEffectType::RowDelete: return other->j != cookie.j;
            case CookieEffectType::ColumnDelete: return other->i != cookie.i;
            case CookieEffectType::Bomb: return other->j != 0 && other->i != 3;    // always falls on this column and row
            default: throw engine::ArgumentException("this prop reaches no other cookie");
        }
    });
    return line;
}

void Board::Fire(const PiecePtr& cookie, Meal& meal) {
    if (cookie->Daoju == CookieEffectType::NoEfeect) return;
    if (cookie->Daoju == CookieEffectType::AddTime) return meal.clocks.push_back(cookie);
    Bite bite{{}, cookie->type, cookie};
    LineDelete(cookie, bite, meal);
    meal.bites.push_back(std::move(bite));
}

void Board::LineDelete(const PiecePtr& cookie, Bite& deleted, Meal& meal) {
    if (Holds(*cookie)) {
        Remove(*cookie);
        deleted.cookies.push_back(cookie);
    }
    for (const PiecePtr& caught : Line(*cookie)) {
        if (!Holds(*caught)) continue;    // removed by another blast
        if (caught->isIceEffect) {
            if (std::ranges::find(meal.melted, caught) == meal.melted.end()) meal.melted.push_back(caught);
            continue;
        }
        if (caught->Daoju == CookieEffectType::AddTime) meal.clocks.push_back(caught);
        if (caught->Daoju > CookieEffectType::AddTime) LineDelete(caught, deleted, meal);
        else {
            Remove(*caught);
            deleted.cookies.push_back(caught);
        }
    }
}

}  // namespace police
