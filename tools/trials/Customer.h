#pragma once

#include "cookie/Cookie.h"

namespace police {

// Somebody who waits for cookies: a thought shows which ones, and how many he still lacks.
class Customer : public Component {
public:
    Ref<Object> QiPao;                   // the thought
    Ref<Object> mouth;                   // where cookies fly to
    int index = 0;                       // of the five colours, the one that he likes best
    Ref<Object> bg, num;                 // what the thought shows

    void Ask(CookieType type, int count);
    bool Eat(int cookies);               // true: that was all he wanted

    static void Describe(Type<Customer>& type);

private:
    void ShowNumber();
    int lacks = 0;
};

}  // namespace police
