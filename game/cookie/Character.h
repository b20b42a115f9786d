#pragma once

#include "cookie/Cookie.h"
#include "view/Particles.h"

namespace police {

// On the picture of a wish.
class NeedCookie : public Component {
public:
    void ShowCookie(CookieType) {}
};

// A customer beside the tray, who thinks of a kind of cookie and of how many it takes. In a scene that gives him a mouth he
// is fed: they fly to him, and each wish that is fulfilled lights a star and makes room for a larger one.
class Character : public Component {
public:
    Ref<Object> bubbleTrans;                   // the thought; the number is its child
    std::vector<CookieType> cookieTypeSeq;
    int currentTypeIndex = 0;
    int needCookieCount = 0;                   // still lacks, with the chain that is being drawn
    int originalNeedCount = 0;
    int needCount = 0;                         // requests so far

    // Only of a customer who is fed.
    Ref<Object> mouth;
    Ref<Object> cookie;                        // its picture in the thought
    std::vector<Ref<Object>> love;             // hearts, while he eats
    Ref<ParticleSystem> qqParticle;            // when he has eaten

    CookieType CurrentCookieType() const { return cookieTypeSeq.at(size_t(currentTypeIndex)); }
    void SetIndex() { currentTypeIndex = 0; }
    void NextCookieType();
    void Count(CookieType type, int linked);    // a chain grows or shrinks
    void PlayNanGuo(CookieType type);          // it was too short: he asks anew
    void PlayKaiXin(CookieType type);          // it was eaten

    bool IsFedWith(CookieType type) const { return mouth && Wants(type); }
    void EatCookies(const std::vector<Ref<Cookie>>& cookies);    // are his from now on

    static void Describe(Type<Character>& type);

private:
    bool Wants(CookieType type) const { return type == CurrentCookieType() && originalNeedCount > 0; }
    void GenerateNumber(int number);
    void DestroyCookies(Ref<Cookie> eaten);
    void OnEatComplete();
    Routine CreateNewNeed();                   // the old wish bursts
    Routine LightStar();                       // and becomes a star
    void GenerateCookie();
    void PlayNeedSound() {}
    void PlayCookieColor() {}
    void PlayDaiJi03() { Get<Animator>()->SetTrigger("wait"); }
    void PlayQiDai03() { Get<Animator>()->SetTrigger("expect"); }
    void PlayChiBao() { Get<Animator>()->SetTrigger("full"); }

    int lacks = 0;                             // without that chain
    int eatCookies = 0;                        // on their way to him
    Ref<Object> num;
};

}  // namespace police
