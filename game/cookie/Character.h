#pragma once

#include "cookie/Cookie.h"

namespace police {

// A customer beside the tray, who thinks of a kind of cookie and of how many it takes.
class Character : public Component {
public:
    Ref<Object> bubbleTrans;                   // the thought; the number is its child
    std::vector<CookieType> cookieTypeSeq;
    int needCookieCount = 0;                   // still lacks, with the chain that is being drawn
    int originalNeedCount = 0;
    int needCount = 0;                         // requests so far

    CookieType CurrentCookieType() const { return cookieTypeSeq.at(0); }
    void NextCookieType();
    void Count(CookieType type, int linked);    // a chain grows or shrinks
    void PlayNanGuo(CookieType type);          // it was too short: he asks anew
    void PlayKaiXin(CookieType type);          // it was eaten

    static void Describe(Type<Character>& type);

private:
    void GenerateNumber(int number);
    int lacks = 0;                             // without that chain
    Ref<Object> num;
};

}  // namespace police
