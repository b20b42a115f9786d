#pragma once

#include <array>
#include <vector>

#include "cookie/Board.h"
#include "memory/Prelude.h"

namespace police {

// For the prototype of the cookie game: decides which cookies the two customers want, and which colours the oven makes. At any
// time, one of the five colours is left out: nobody orders it, and the oven doesn't make it.
class Orders {
public:
    std::vector<CookieType> colors;          // all five colours
    std::array<int, 2> index{};              // by customer: index of his favourite colour in `colors`
    std::array<CookieType, 2> wanted{};      // for each customer, the cookie that he wants now; both may want the same
    CookieType passName{};                   // the colour that is left out

    void Begin(Random& chance);
    void Renew(size_t customer, Random& chance);    // call when this customer's order is complete: chooses the next one
    CookieType Bake(Random& chance) const;          // the colour of the next cookie
    static int Number(Random& chance);              // a random number of cookies for an order

private:
    CookieType Any(Random& chance) const { return colors.at(size_t(chance.Range(0, int(colors.size())))); }
    CookieType CreateColor(int index) const;
};

}  // namespace police
