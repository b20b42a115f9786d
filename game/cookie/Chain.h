#pragma once

#include "cookie/Board.h"
#include "cookie/Oven.h"

namespace police {

// The cookies that the finger has linked: all of one type, each beside the one before it.
class Chain {
public:
    enum class Step { None, Linked, TakenBack };
    static constexpr size_t boomEffectCount = 10;    // cookies in a chain before one earns the bomb

    // The finger comes to a cookie. On the last but one it takes the last link back.
    Step Enter(const PiecePtr& cookie, Random& chance);
    void Clear() { cookies.clear(); }

    const Pieces& Cookies() const { return cookies; }
    const PiecePtr& LastSelectedCookie() const { return cookies.back(); }
    size_t Length() const { return cookies.size(); }
    bool Has(const PiecePtr& cookie) const;
    bool IsLongEnough() const { return Length() >= 3; }
    bool HasBomb() const { return Length() > boomEffectCount; }

    // The prop that the chain has earned, and at which of its cookies: more time from the fifth on, in its place a blast
    // along a line from the seventh on. From the eleventh on, the last one holds a bomb besides.
    CookieEffectType EarnedAt(size_t index) const;

    // Eats it off the board. What is frozen melts and stays. With a bomb, the bomb is all that fires, and later.
    Meal Eat(Board& board, Oven& oven) const;

    static bool IsCookiesAround(const Piece& cur, const Piece& tar);

private:
    Pieces cookies;
    CookieEffectType line{};    // the blast for the seventh, drawn when that is linked
};

}  // namespace police
