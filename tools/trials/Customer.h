#pragma once

#include "cookie/Cookie.h"

namespace police {

// A customer who waits for cookies. His thought bubble shows which ones he wants, and how many more.
class Customer : public Component {
public:
    Ref<Object> QiPao;                   // the thought bubble
    Ref<Object> mouth;                   // where cookies fly to
    int index = 0;                       // his favourite of the five colours
    Ref<Object> bg, num;                 // cookie and number in the bubble

    void Ask(CookieType type, int count);
    bool Eat(int cookies);               // true: the order is complete

    static void Describe(Type<Customer>& type);

private:
    void ShowNumber();
    int lacks = 0;
};

}  // namespace police
