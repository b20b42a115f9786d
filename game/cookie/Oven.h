#pragma once

#include "cookie/Board.h"
#include "cookie/CreateIce.h"

namespace police {

// Bakes new cookies: of which type, and which of them come frozen.
class Oven {
public:
    Oven(CookieType need, LevelType level, Random& chance);

    PiecePtr CreateCookie();                                 // by the chances
    PiecePtr CreateCookie(CookieType type);
    PiecePtr CreateEfeectCookie(CookieEffectType prop);      // with a prop; of any type but yellow
    void Melt(const Meal& meal);                             // what was frozen can be eaten from now on

    struct CookieCreateChance {
        CookieType type;
        float chance;                                        // percent
    };
    std::array<CookieCreateChance, AllCookieTypes.size()> cookieChanceTable;    // what the first customer wants comes first
    CreateIce createIce;

private:
    Random& chance;
};

}  // namespace police
