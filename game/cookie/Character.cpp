#include "cookie/Character.h"

#include <algorithm>

#include "cookie/CookieController.h"

namespace police {

constexpr int Wishes = 8;    // then he is full

void Character::Describe(Type<Character>& type) {
    type.Needs("bubbleTrans", &Character::bubbleTrans);
    type.Needs("cookieTypeSeq", &Character::cookieTypeSeq);
    type.Field("needCookieCount", &Character::needCookieCount);
    type.Field("originalNeedCount", &Character::originalNeedCount);
    type.Field("needCount", &Character::needCount);
    type.Field("mouth", &Character::mouth);
    type.Field("cookie", &Character::cookie);
    type.Field("love", &Character::love);
    type.Field("qqParticle", &Character::qqParticle);
}

void Character::NextCookieType() {
    if (++needCount <= Wishes) originalNeedCount = (needCount + 1) / 2 * 3;
    GenerateNumber(lacks = originalNeedCount);
}

void Character::Count(CookieType type, int linked) {
    if (Wants(type)) GenerateNumber(std::max(0, lacks - linked));
}

void Character::PlayNanGuo(CookieType type) {
    if (Wants(type)) GenerateNumber(lacks = originalNeedCount);
}

void Character::PlayKaiXin(CookieType type) {
    if (!Wants(type)) return;
    lacks = needCookieCount;
    Get<Animator>()->SetTrigger("happy");
}

void Character::GenerateNumber(int number) {
    if (num && number == needCookieCount) return;
    needCookieCount = number;
    if (num) num->Destroy();
    num = CookieDataManager::Instance()->numberPfs.at(size_t(number))->Make(bubbleTrans.Get());
    if (CurrentCookieType() == CookieType::Yellow || CurrentCookieType() == CookieType::Green)
        for (Ref<SpriteRenderer> digit : num->GetAllBelow<SpriteRenderer>())
            digit->colour = {4, .35f, .3f};    // turns its blue into red, and its white rim rosy
    Vec3 size = num->LocalScale();
    num->SetLocalScale(size * 0.6f);
    ScaleTo(num, size, 1).With(Ease::BackOut);
}

// --- Feeding ---

void Character::EatCookies(const std::vector<Ref<Cookie>>& cookies) {
    GenerateNumber(lacks = originalNeedCount = std::max(0, originalNeedCount - int(cookies.size())));
    if (cookies.empty()) return;
    for (Ref<Object> heart : love) heart->SetActive(true);
    PlayQiDai03();
    eatCookies += int(cookies.size());
    float delay = 0;
    for (Ref<Cookie> food : cookies) {
        food->CreateEffect(CookieEffectType::NoEfeect);
        MoveTo(food->object, mouth->Position(), 1.3f).After(delay);
        ScaleTo(food->object, Vec3(0.7f), 1.3f).After(delay).OnComplete(this, [this, food] { DestroyCookies(food); });
        delay += 0.12f;    // one bite after the other
    }
}

void Character::DestroyCookies(Ref<Cookie> eaten) {
    eaten->BoomEffect();
    eaten->object->Destroy();
    if (--eatCookies == 0) OnEatComplete();
}

void Character::OnEatComplete() {
    for (Ref<Object> heart : love) heart->SetActive(false);
    qqParticle->Play();
    if (needCount == Wishes && originalNeedCount == 0) PlayChiBao();
    else Get<Animator>()->SetTrigger("happy");
    if (originalNeedCount > 0) return;
    Ref<CookieController> game = CookieController::Instance();
    if (game->isTeach && needCount == 1) game->HideTour();
    Start(CreateNewNeed());
}

Routine Character::CreateNewNeed() {
    ShakeTurn(bubbleTrans, {0, 0, 8}, 0.5f);
    cookie->SetActive(false);
    num->Destroy();
    Colour crumbs = CookieDataManager::Instance()->GetCookiePfByType(CurrentCookieType())->root->Get<Cookie>()->crumbs;
    Place(&CookieDataManager::eaten, cookie->Position(), 0, {crumbs});
    co_await GameSeconds(0.5);
    co_await LightStar();
}

Routine Character::LightStar() {
    Ref<Object> place = CookieController::Instance()->unactiveStar.at(size_t(needCount) - 1);
    Vec3 from = cookie->Position();
    Ref<Object> star = Place(&CookieDataManager::star, {from.x, from.y, -2});    // flies in front of the tray
    star->SetLocalScale(Vec3(0));
    ScaleTo(star, Vec3(1.5f), 0.7f).With(Ease::BackOut);
    if (needCount == Wishes) bubbleTrans->SetActive(false);    // he wants nothing more
    co_await GameSeconds(0.7);
    MoveTo(star, place->Position() - Vec3(0, 0, 0.1f), 0.7f);
    ScaleTo(star, Vec3(0.45f), 0.7f);
    co_await GameSeconds(0.7);
    star->GetBelow<ParticleSystem>()->Stop();
    Place(&CookieDataManager::eaten, star->Position(), 0, {Colour(), Colour(1, 0.8f, 0.2f)});
    if (needCount == Wishes) co_return;
    NextCookieType();
    GenerateCookie();
    PlayDaiJi03();
}

void Character::GenerateCookie() {
    Vec3 size = cookie->LocalScale();
    cookie->SetActive(true);
    cookie->SetLocalScale(Vec3(0));
    ScaleTo(cookie, size, 0.5f).With(Ease::BackOut);
}

}  // namespace police
