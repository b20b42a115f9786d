#pragma once

#include "cookie/Board.h"
#include "cookie/Oven.h"

namespace police {

// The cookies that the finger has linked: all of one type, each beside the one before it.
class Chain {
public:
    enum class Step { None, Linked, TakenBack };
    static constexpr size_t boomEffectCount = 10;    // a longer chain earns a bomb

    // Call this when the finger reaches a cookie. Moving back to the last but one cookie takes the last one off the chain.
    Step Enter(const PiecePtr& cookie, Random& chance);
    void Clear() { cookies.clear(); }

    const Pieces& Cookies() const { return cookies; }
    const PiecePtr& LastSelectedCookie() const { return cookies.back(); }
    size_t Length() const { return cookies.size(); }
    bool Has(const PiecePtr& cookie) const;
    bool IsLongEnough() const { return Length() >= 3; }
    bool HasBomb() const { return Length() > boomEffectCount; }

    // Returns the prop that the chain earns at the cookie with this index, from 0. Chains of 5 or 6 cookies earn AddTime at the
    // fifth, longer ones a row or column blast at the seventh. From 11 cookies on, there is also a bomb at the last.
    CookieEffectType EarnedAt(size_t index) const;

    // Removes the chain's cookies from the board; frozen ones melt and stay. Also fires the props of removed cookies, and puts
    // the earned prop on the board. If the chain has a bomb, no prop fires or is earned: the caller must explode the bomb.
    Meal Eat(Board& board, Oven& oven) const;

    static bool IsCookiesAround(const Piece& cur, const Piece& tar);    // true if they touch, also diagonally

private:
    Pieces cookies;
    CookieEffectType line{};    // row or column blast, chosen at random at the seventh cookie
};

}  // namespace police
