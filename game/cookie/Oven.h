#pragma once

#include "cookie/Board.h"
#include "cookie/CreateIce.h"
#include "memory/CaseState.h"

namespace police {

// Creates new cookies. Chooses their types, and which of them are frozen.
class Oven {
public:
    // `types` must contain `need`.
    Oven(std::vector<CookieType> types, CookieType need, LevelType level, Random& chance);

    void CheckAndGenerateChanceTable(CookieType need);       // only if `need` has changed
    PiecePtr CreateCookie();                                 // of a random type, by the chance table
    PiecePtr CreateCookie(CookieType type);
    PiecePtr CreateEfeectCookie(CookieEffectType prop);      // with a prop; of any type except the last
    void Melt(const Meal& meal);                             // melted cookies can be eaten from now on

    struct CookieCreateChance {
        CookieType type;
        float chance;                                        // percent
    };
    std::vector<CookieCreateChance> cookieChanceTable;       // the needed type comes first
    const std::vector<CookieType> types;
    CreateIce createIce;

private:
    float share;                                             // chance of the needed type, percent
    Random& chance;
};

}  // namespace police
