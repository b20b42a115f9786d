#pragma once

#include "cookie/Board.h"
#include "cookie/CreateIce.h"
#include "memory/CaseState.h"

namespace police {

// Creates new cookies. Chooses their types and props (bonuses such as more time), and which of them are frozen.
class Oven {
public:
    // `types` are the types of new cookies. `need` is the one that the customer wants; it must be in `types`.
    Oven(std::vector<CookieType> types, CookieType need, LevelType level, Random& chance);

    // Updates cookieChanceTable. Call this when the customer may want another type.
    void CheckAndGenerateChanceTable(CookieType need);
    PiecePtr CreateCookie();    // creates a cookie of a random type; cookieChanceTable has the chances
    PiecePtr CreateCookie(CookieType type);                  // creates a cookie of this type
    // Creates a cookie with this prop and a random type. The last element of `types` is never chosen.
    PiecePtr CreateEfeectCookie(CookieEffectType prop);
    void Melt(const Meal& meal);                             // thaws the cookies in meal.melted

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
