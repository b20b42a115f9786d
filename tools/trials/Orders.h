#pragma once

#include <array>
#include <vector>

#include "cookie/Board.h"
#include "memory/Prelude.h"

namespace police {

// Decides which cookies two customers want, and which are baked. One of the five colours is left out at a time.
class Orders {
public:
    std::vector<CookieType> colors;          // all five
    std::array<int, 2> index{};              // by customer: index of his favourite colour
    std::array<CookieType, 2> wanted{};      // by customer; both may want the same
    CookieType passName{};                   // the colour that is left out

    void Begin(Random& chance);
    void Renew(size_t customer, Random& chance);    // after a completed order
    CookieType Bake(Random& chance) const;          // the colour of the next cookie
    static int Number(Random& chance);              // random size of an order

private:
    CookieType Any(Random& chance) const { return colors.at(size_t(chance.Range(0, int(colors.size())))); }
    CookieType CreateColor(int index) const;
};

}  // namespace police
