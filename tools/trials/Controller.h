#pragma once

#include "trials/Customer.h"
#include "trials/Orders.h"

namespace police {

// A prototype of the cookie game, in which customers eat the linked cookies. Controls the tray, the customers and the oven.
class Controller : public Singleton<Controller> {
public:
    static constexpr int Size = Board::Size;

    Ref<Object> Cube;                    // the tray; the cookies are its children
    Ref<Animator> kaoXiang;              // the oven, with a bool "begin"
    std::vector<Ref<Customer>> customers;    // two; the first one is served first
    Ref<Object> imageTime;               // the bar of the remaining time
    float t = 60;                        // seconds left; at 0 nothing happens
    bool isBegin = false;                // the customers have ordered, and the clock runs
    std::array<std::array<Ref<Cookie>, Size>, Size> Cubes;    // by column from the left and row from below

    static Vec3 PlaceOf(int X, int Y) { return {0.7f + 1.4f * float(X), 0.55f + 1.1f * float(Y), 0}; }

    Ref<Cookie> Drop(CookieType type, int X, int Y, float seconds);    // from the oven to its place
    Routine CreateCookies(int count, int X, int Y);    // into column X, from row Y up; ends when all have landed
    void Serve(const Pieces& cookies);                 // to the customer who wants them; otherwise they fly off

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<Controller>& type);

private:
    Routine Fall();                      // drops the first cookies, then the customers order
    Ref<Cookie> Bake(int X, int Y, float seconds);    // drops a new one
    void Ask(size_t customer);
    Orders orders;
};

}  // namespace police
