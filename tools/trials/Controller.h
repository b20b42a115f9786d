#pragma once

#include "trials/Customer.h"
#include "trials/Orders.h"

namespace police {

// A prototype of the cookie game: the child links cookies of one colour, and a customer eats them. This component controls the
// tray, the customers and the oven.
class Controller : public Singleton<Controller> {
public:
    static constexpr int Size = Board::Size;

    Ref<Object> Cube;                    // the tray; the cookies are its children
    Ref<Animator> kaoXiang;              // the oven; the parameter "begin" of its animator is true while cookies drop
    std::vector<Ref<Customer>> customers;    // the two customers; if both want the same cookies, the first one gets them
    Ref<Object> imageTime;               // the bar that shows the remaining time
    float t = 60;                        // seconds left; the game goes on after 0
    bool isBegin = false;                // true: the customers have ordered, and the clock runs
    // The cookies on the tray, as Cubes[column][row]. Cubes[0][0] is in the lower left corner.
    std::array<std::array<Ref<Cookie>, Size>, Size> Cubes;

    static Vec3 PlaceOf(int X, int Y) { return {0.7f + 1.4f * float(X), 0.55f + 1.1f * float(Y), 0}; }

    // Drops a cookie from the oven to column X, row Y. The fall takes `seconds`.
    Ref<Cookie> Drop(CookieType type, int X, int Y, float seconds);
    // Drops `count` new cookies into column X, the first to row Y, the others above. Ends when all have landed.
    Routine CreateCookies(int count, int X, int Y);
    void Serve(const Pieces& cookies);                 // the cookies fly to the customer who wants them, or away if nobody does

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<Controller>& type);

private:
    Routine Fall();                      // drops the first cookies, then the customers order
    Ref<Cookie> Bake(int X, int Y, float seconds);    // drops a new cookie of a random colour
    void Ask(size_t customer);                         // this customer orders new cookies
    Orders orders;
};

}  // namespace police
