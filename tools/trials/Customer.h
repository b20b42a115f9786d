#pragma once

#include "cookie/Cookie.h"

namespace police {

// A customer in the prototype of the cookie game. His thought bubble shows which cookies he wants, and how many are missing.
class Customer : public Component {
public:
    Ref<Object> QiPao;                   // the thought bubble
    Ref<Object> mouth;                   // the place to which his cookies fly
    int index = 0;                       // index of his favourite colour in Orders::colors, 0 to 4
    Ref<Object> bg, num;                 // in the bubble: `bg` is the picture of the cookie, `num` the number

    void Ask(CookieType type, int count);    // starts a new order
    bool Eat(int cookies);               // gives him this number of cookies; returns true if his order is now complete

    static void Describe(Type<Customer>& type);

private:
    void ShowNumber();
    int lacks = 0;
};

}  // namespace police
