#pragma once

#include "cookie/Cookie.h"
#include "view/Particles.h"

namespace police {

// An empty component for the picture of the cookie that a customer wants. No scene uses it.
class NeedCookie : public Component {
public:
    void ShowCookie(CookieType) {}
};

// A customer beside the tray. A thought bubble shows which cookies he wants, and how many. The scene decides whether he is fed:
// if it sets `mouth`, the cookies fly to him, and each fulfilled wish lights a star. His wishes grow from 3 to 12 cookies.
class Character : public Component {
public:
    Ref<Object> bubbleTrans;                   // the thought bubble, in which the number appears
    std::vector<CookieType> cookieTypeSeq;     // types that he may want
    int currentTypeIndex = 0;                  // index in cookieTypeSeq of the type that he wants now
    int needCookieCount = 0;                   // number in the bubble: wanted cookies minus those that are linked now
    int originalNeedCount = 0;                 // cookies in the current wish, minus those that he has been fed
    int needCount = 0;                         // number of wishes so far, including the current one

    // The next four variables are only needed if the customer is fed.
    Ref<Object> mouth;
    Ref<Object> cookie;                        // picture of the wanted cookie
    std::vector<Ref<Object>> love;             // hearts, visible while he eats
    Ref<ParticleSystem> qqParticle;            // plays when he has eaten

    CookieType CurrentCookieType() const { return cookieTypeSeq.at(size_t(currentTypeIndex)); }
    void SetIndex() { currentTypeIndex = 0; }  // makes him want the first type again
    void NextCookieType();                     // begins the next wish; despite the name, the wanted type stays the same
    void Count(CookieType type, int linked);    // updates the number in the bubble; `linked`: length of the current chain
    void PlayNanGuo(CookieType type);          // call when a chain was too short: the bubble shows the full number again
    void PlayKaiXin(CookieType type);          // call when cookies of this type have been eaten: he is happy if he wants them

    bool IsFedWith(CookieType type) const { return mouth && Wants(type); }
    void EatCookies(const std::vector<Ref<Cookie>>& cookies);    // makes the cookies fly into his mouth and burst

    static void Describe(Type<Character>& type);

private:
    bool Wants(CookieType type) const { return type == CurrentCookieType() && originalNeedCount > 0; }
    void GenerateNumber(int number);
    void DestroyCookies(Ref<Cookie> eaten);
    void OnEatComplete();
    Routine CreateNewNeed();                   // removes the fulfilled wish from the bubble, and calls LightStar()
    Routine LightStar();                       // shows a star for the fulfilled wish, then begins the next wish
    void GenerateCookie();
    void PlayNeedSound() {}
    void PlayCookieColor() {}
    void PlayDaiJi03() { Get<Animator>()->SetTrigger("wait"); }
    void PlayQiDai03() { Get<Animator>()->SetTrigger("expect"); }
    void PlayChiBao() { Get<Animator>()->SetTrigger("full"); }

    int lacks = 0;                             // number from which Count() subtracts the length of the current chain
    int eatCookies = 0;                        // number of cookies that are flying to him
    Ref<Object> num;
};

}  // namespace police
