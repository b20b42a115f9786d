#pragma once

#include "cookie/Board.h"
#include "cookie/Oven.h"

namespace police {

// The cookies that the finger has linked: all of one type, each beside the one before it.
// Long chains earn a prop: a bonus on one cookie, such as more time or a blast.
class Chain {
public:
    enum class Step { None, Linked, TakenBack };
    static constexpr size_t boomEffectCount = 10;    // a longer chain earns a bomb

    // Call this when the finger reaches a cookie. Links the cookie if it fits. If the finger has gone back by one cookie,
    // removes the last cookie from the chain.
    Step Enter(const PiecePtr& cookie, Random& chance);
    void Clear() { cookies.clear(); }

    const Pieces& Cookies() const { return cookies; }
    const PiecePtr& LastSelectedCookie() const { return cookies.back(); }
    size_t Length() const { return cookies.size(); }
    bool Has(const PiecePtr& cookie) const;
    bool IsLongEnough() const { return Length() >= 3; }
    bool HasBomb() const { return Length() > boomEffectCount; }

    // Returns the prop to show on the chain's cookie with this index, from 0. Chains of 5 or 6 cookies have AddTime on the
    // fifth; longer ones have a row or column blast on the seventh. Chains of 11 or more also have a bomb on the last.
    CookieEffectType EarnedAt(size_t index) const;

    // Removes the chain's cookies from the board; frozen ones melt and stay. Then triggers the props of the removed cookies,
    // and puts a new cookie with the earned prop on the board. If the cookie in its place was frozen, that one gets the prop.
    // If the chain has earned a bomb, Eat() ignores all props, and the caller must explode the bomb.
    Meal Eat(Board& board, Oven& oven) const;

    static bool IsCookiesAround(const Piece& cur, const Piece& tar);    // true if the cookies touch, also diagonally

private:
    Pieces cookies;
    CookieEffectType line{};    // row or column blast, chosen at random when the seventh cookie is linked
};

}  // namespace police
