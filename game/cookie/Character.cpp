#include "cookie/Character.h"

#include <algorithm>

namespace police {

void Character::Describe(Type<Character>& type) {
    type.Needs("bubbleTrans", &Character::bubbleTrans);
    type.Needs("cookieTypeSeq", &Character::cookieTypeSeq);
    type.Field("needCookieCount", &Character::needCookieCount);
    type.Field("originalNeedCount", &Character::originalNeedCount);
    type.Field("needCount", &Character::needCount);
}

void Character::NextCookieType() {
    if (++needCount <= 8) originalNeedCount = (needCount + 1) / 2 * 3;
    GenerateNumber(lacks = originalNeedCount);
}

void Character::Count(CookieType type, int linked) {
    if (type == CurrentCookieType()) GenerateNumber(std::max(0, lacks - linked));
}

void Character::PlayNanGuo(CookieType type) {
    if (type == CurrentCookieType()) GenerateNumber(lacks = originalNeedCount);
}

void Character::PlayKaiXin(CookieType type) {
    if (type != CurrentCookieType()) return;
    lacks = needCookieCount;
    Get<Animator>()->SetTrigger("happy");
}

void Character::GenerateNumber(int number) {
    if (num && number == needCookieCount) return;
    needCookieCount = number;
    if (num) num->Destroy();
    num = CookieDataManager::Instance()->numberPfs.at(size_t(number))->Make(bubbleTrans.Get());
    Vec3 size = num->LocalScale();
    num->SetLocalScale(size * 0.6f);
    ScaleTo(num, size, 1).With(Ease::BackOut);
}

}  // namespace police
