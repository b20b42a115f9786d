#pragma once

#include "trials/Customer.h"
#include "trials/Orders.h"

namespace police {

// An early try at the cookie game, in which the customers eat: the tray, who waits for its cookies, and the oven above it.
class Controller : public Singleton<Controller> {
public:
    static constexpr int Size = Board::Size;

    Ref<Object> Cube;                    // the tray; the cookies are its children
    Ref<Animator> kaoXiang;              // the oven; knows "begin"
    std::vector<Ref<Customer>> customers;    // two; the first one is served first
    Ref<Object> imageTime;               // the clock's bar, as long as the time that is left
    float t = 60;                        // seconds left; nothing happens when they are over
    bool isBegin = false;                // the customers have asked, and the clock runs
    std::array<std::array<Ref<Cookie>, Size>, Size> Cubes;    // by column from the left and row from below

    static Vec3 PlaceOf(int X, int Y) { return {0.7f + 1.4f * float(X), 0.55f + 1.1f * float(Y), 0}; }

    Ref<Cookie> Drop(CookieType type, int X, int Y, float seconds);    // from the oven to its place
    Routine CreateCookies(int count, int X, int Y);    // new ones fall into a column, from row Y up; ends when they lie there
    void Serve(const Pieces& cookies);                 // to who wants them; nobody: they fly off

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<Controller>& type);

private:
    Routine Fall();                      // the first cookies; then the customers ask
    Ref<Cookie> Bake(int X, int Y, float seconds);    // one that is new, and drops it
    void Ask(size_t customer);
    Orders orders;
};

}  // namespace police
