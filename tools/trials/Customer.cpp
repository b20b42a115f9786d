/*
 * Shows one order in the bubble and counts it down: Ask creates picture and number, and Eat
 * replaces the number until nothing is lacking.
 */
#include "trials/Customer.h"

namespace police {

void Customer::Describe(Type<Customer>& type) {
    type.Requires<Animator>();
    type.Needs("QiPao", &Customer::QiPao);
    type.Needs("mouth", &Customer::mouth);
    type.Field("index", &Customer::index);
    type.Field("lacks", &Customer::lacks);
}

void Customer::Ask(CookieType type, int count) {
    bg = CookieDataManager::Instance()->GetCookiePfByType(type)->Make(QiPao.Get());
    bg->SetLocalScale(Vec3(0));
    ScaleTo(bg, Vec3(0.7f), 0.5f);
    lacks = count;
    ShowNumber();
}

bool Customer::Eat(int cookies) {
    Get<Animator>()->SetTrigger("eat");
    num->Destroy();
    lacks -= cookies;
    // With 5 lacking, 3 cookies leave a new number 2; 5 or more complete the order.
    if (lacks > 0) return ShowNumber(), false;
    bg->Destroy();
    return true;
}

// `lacks` must be a valid index into numberPfs.
void Customer::ShowNumber() { num = CookieDataManager::Instance()->numberPfs.at(size_t(lacks))->Make(QiPao.Get()); }

}  // namespace police
