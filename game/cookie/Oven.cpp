#include "cookie/Oven.h"

namespace police {

Oven::Oven(std::vector<CookieType> all, CookieType need, LevelType level, Random& chance)
    : types(std::move(all)), createIce(level), share(level == LevelType::Normal ? 25 : 20), chance(chance) {
    CheckAndGenerateChanceTable(need);
}

void Oven::CheckAndGenerateChanceTable(CookieType need) {
    if (!cookieChanceTable.empty() && cookieChanceTable[0].type == need) return;
    cookieChanceTable = {{need, share}};
    for (CookieType type : types)
        if (type != need) cookieChanceTable.push_back({type, (100 - share) / float(types.size() - 1)});
}

PiecePtr Oven::CreateCookie() {
    float drawn = float(chance.Range(0, 100)), sum = 0;
    for (const CookieCreateChance& entry : cookieChanceTable)
        if ((sum += entry.chance) > drawn) return CreateCookie(entry.type);
    return CreateCookie(cookieChanceTable.back().type);
}

PiecePtr Oven::CreateCookie(CookieType type) {
    auto cookie = std::make_shared<Piece>(Piece{type});
    cookie->isIceEffect = chance.Range(1, 5) == 1 && createIce.isCanCreateIce();
    if (cookie->isIceEffect) createIce.AddNowIceCount();
    return cookie;
}

PiecePtr Oven::CreateEfeectCookie(CookieEffectType prop) {
    PiecePtr cookie = CreateCookie(types.at(size_t(chance.Range(0, int(types.size()) - 1))));
    cookie->Daoju = prop;
    return cookie;
}

void Oven::Melt(const Meal& meal) {
    for (const PiecePtr& cookie : meal.melted) cookie->isIceEffect = false;
    createIce.MinusNowIceCount(int(meal.melted.size()));
}

}  // namespace police
