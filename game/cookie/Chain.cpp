#include "cookie/Chain.h"

#include <algorithm>
#include <cstdlib>

namespace police {

bool Chain::IsCookiesAround(const Piece& cur, const Piece& tar) {
    return std::abs(cur.i - tar.i) <= 1 && std::abs(cur.j - tar.j) <= 1;
}

bool Chain::Has(const PiecePtr& cookie) const { return std::ranges::find(cookies, cookie) != cookies.end(); }

Chain::Step Chain::Enter(const PiecePtr& cookie, Random& chance) {
    if (Has(cookie)) {
        if (Length() < 2 || cookies[Length() - 2] != cookie) return Step::None;
        cookies.pop_back();
        return Step::TakenBack;
    }
    bool fits = cookies.empty() || (cookie->type == cookies[0]->type && IsCookiesAround(*LastSelectedCookie(), *cookie));
    if (!fits) return Step::None;
    cookies.push_back(cookie);
    if (Length() == 7) line = chance.Range(0, 2) ? CookieEffectType::ColumnDelete : CookieEffectType::RowDelete;
    return Step::Linked;
}

CookieEffectType Chain::EarnedAt(size_t index) const {
    if (HasBomb() && index == Length() - 1) return CookieEffectType::Bomb;
    if (Length() >= 7) return index == 6 ? line : CookieEffectType::NoEfeect;
    return Length() >= 5 && index == 4 ? CookieEffectType::AddTime : CookieEffectType::NoEfeect;
}

Meal Chain::Eat(Board& board, Oven& oven) const {
    Meal meal;
    Bite bite{{}, cookies.at(0)->type, nullptr};
    for (const PiecePtr& cookie : cookies) (cookie->isIceEffect ? meal.melted : bite.cookies).push_back(cookie);
    for (const PiecePtr& cookie : bite.cookies) board.Remove(*cookie);
    meal.bites.push_back(std::move(bite));
    for (size_t index = 0; index < Length() && !HasBomb(); index++) {
        const PiecePtr& cookie = cookies[index];
        const CookieEffectType earned = EarnedAt(index);
        if (cookie->isIceEffect) {    // stays, with its own prop or the earned one
            if (cookie->Daoju == CookieEffectType::NoEfeect) cookie->Daoju = earned;
            continue;
        }
        board.Fire(cookie, meal);
        if (earned != CookieEffectType::NoEfeect) {
            PiecePtr left = oven.CreateEfeectCookie(earned);
            board.Set(left, cookie->i, cookie->j);
            meal.left.push_back(left);
        }
    }
    oven.Melt(meal);
    return meal;
}

}  // namespace police
