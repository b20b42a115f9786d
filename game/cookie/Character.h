#pragma once

#include "cookie/Cookie.h"
#include "view/Particles.h"

namespace police {

// On the picture of the wanted cookie.
class NeedCookie : public Component {
public:
    void ShowCookie(CookieType) {}
};

// A customer beside the tray. A thought bubble shows which cookies he wants, and how many. If the scene sets `mouth`, he is
// fed: the cookies fly to him, and each fulfilled wish lights a star. His wishes grow.
class Character : public Component {
public:
    Ref<Object> bubbleTrans;                   // the thought bubble; the number is its child
    std::vector<CookieType> cookieTypeSeq;
    int currentTypeIndex = 0;
    int needCookieCount = 0;                   // the number shown: still wanted after the current chain
    int originalNeedCount = 0;
    int needCount = 0;                         // wishes so far

    // Only for a customer who is fed.
    Ref<Object> mouth;
    Ref<Object> cookie;                        // picture of the wanted cookie
    std::vector<Ref<Object>> love;             // hearts, while he eats
    Ref<ParticleSystem> qqParticle;            // when he has eaten

    CookieType CurrentCookieType() const { return cookieTypeSeq.at(size_t(currentTypeIndex)); }
    void SetIndex() { currentTypeIndex = 0; }
    void NextCookieType();
    void Count(CookieType type, int linked);    // updates the number during a chain
    void PlayNanGuo(CookieType type);          // chain too short: he wants the full number again
    void PlayKaiXin(CookieType type);          // chain eaten: he is happy

    bool IsFedWith(CookieType type) const { return mouth && Wants(type); }
    void EatCookies(const std::vector<Ref<Cookie>>& cookies);    // he owns them from now on

    static void Describe(Type<Character>& type);

private:
    bool Wants(CookieType type) const { return type == CurrentCookieType() && originalNeedCount > 0; }
    void GenerateNumber(int number);
    void DestroyCookies(Ref<Cookie> eaten);
    void OnEatComplete();
    Routine CreateNewNeed();                   // the old wish bursts
    Routine LightStar();                       // the fulfilled wish becomes a star
    void GenerateCookie();
    void PlayNeedSound() {}
    void PlayCookieColor() {}
    void PlayDaiJi03() { Get<Animator>()->SetTrigger("wait"); }
    void PlayQiDai03() { Get<Animator>()->SetTrigger("expect"); }
    void PlayChiBao() { Get<Animator>()->SetTrigger("full"); }

    int lacks = 0;                             // still wanted before the current chain
    int eatCookies = 0;                        // flying to him
    Ref<Object> num;
};

}  // namespace police
