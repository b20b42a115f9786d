/*
 * Picks the left-out colour first and derives the orders and the baked cookies from it, so that no
 * customer waits for a colour the oven withholds.
 */
#include "trials/Orders.h"

namespace police {

void Orders::Begin(Random& chance) {
    passName = Any(chance);
    for (size_t customer : {0u, 1u}) wanted[customer] = CreateColor(index[customer]);
}

void Orders::Renew(size_t customer, Random& chance) {
    // The other customer's order is still open, so his colour must not become the one that is left
    // out.
    do passName = Any(chance);
    while (passName == wanted[1 - customer]);
    wanted[customer] = CreateColor(index[customer]);
}

CookieType Orders::CreateColor(int index) const {
    const size_t best = size_t(index) % colors.size();
    return colors[colors[best] == passName ? (best + 1) % colors.size() : best];
}

CookieType Orders::Bake(Random& chance) const {
    const int drawn = chance.Range(1, 101);
    if (drawn <= 60) return wanted[drawn <= 30 ? 0 : 1];
    std::vector<CookieType> others;
    for (CookieType color : colors)
        if (color != passName && color != wanted[0] && color != wanted[1]) others.push_back(color);
    if (others.size() == 2) return others[drawn <= 80 ? 0 : 1];
    // Three colours remain when both customers want the same one: of 100 draws, 20 go to the
    // second and 10 to each of the others.
    return others.at(drawn <= 80 ? 1 : drawn <= 90 ? 0 : 2);
}

int Orders::Number(Random& chance) { return chance.Range(1, 101) < 71 ? chance.Range(3, 6) : chance.Range(7, 10); }

}  // namespace police
