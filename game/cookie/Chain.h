#pragma once

#include "cookie/Board.h"
#include "cookie/Oven.h"

namespace police {

// The cookies that the finger has linked: all of one type, each beside the one before it.
class Chain {
public:
    enum class Step { None, Linked, TakenBack };
    static constexpr size_t boomEffectCount = 10;    // a longer chain earns a bomb

    // Call this when the finger reaches a cookie. Moving back to the last but one removes the last link.
    Step Enter(const PiecePtr& cookie, Random& chance);
    void Clear() { cookies.clear(); }

    const Pieces& Cookies() const { return cookies; }
    const PiecePtr& LastSelectedCookie() const { return cookies.back(); }
    size_t Length() const { return cookies.size(); }
    bool Has(const PiecePtr& cookie) const;
    bool IsLongEnough() const { return Length() >= 3; }
    bool HasBomb() const { return Length() > boomEffectCount; }

    // Returns the prop that the chain earns at one of its cookies. 5 or 6 cookies: more time, at the fifth. 7 or more: a blast
    // along a line instead, at the seventh. 11 or more: also a bomb, at the last.
    CookieEffectType EarnedAt(size_t index) const;

    // Removes its cookies from the board; frozen ones melt and stay. Fires their props and leaves the earned one. A chain that
    // has a bomb does neither: the bomb explodes later.
    Meal Eat(Board& board, Oven& oven) const;

    static bool IsCookiesAround(const Piece& cur, const Piece& tar);

private:
    Pieces cookies;
    CookieEffectType line{};    // row or column blast, chosen at random at the seventh cookie
};

}  // namespace police
