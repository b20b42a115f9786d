#pragma once

#include "cookie/Board.h"
#include "cookie/CreateIce.h"
#include "memory/CaseState.h"

namespace police {

// Bakes new cookies: of which type, and which of them come frozen.
class Oven {
public:
    // Of these types; the needed one is among them.
    Oven(std::vector<CookieType> types, CookieType need, LevelType level, Random& chance);

    void CheckAndGenerateChanceTable(CookieType need);       // anew if something else is needed than before
    PiecePtr CreateCookie();                                 // by the chances
    PiecePtr CreateCookie(CookieType type);
    PiecePtr CreateEfeectCookie(CookieEffectType prop);      // with a prop; of any type but the last
    void Melt(const Meal& meal);                             // what was frozen can be eaten from now on

    struct CookieCreateChance {
        CookieType type;
        float chance;                                        // percent
    };
    std::vector<CookieCreateChance> cookieChanceTable;       // what is needed comes first
    const std::vector<CookieType> types;
    CreateIce createIce;

private:
    float share;                                             // of what is needed, percent
    Random& chance;
};

}  // namespace police
