#include "cookie/FallCookies.h"

#include "cookie/Cookie.h"

namespace police {

void FallCookies::Describe(Type<FallCookies>& type) {
    type.Field("maxItem", &FallCookies::maxItem);
    type.Field("dropDelayRange", &FallCookies::dropDelayRange);
    type.Field("dropSpeedRange", &FallCookies::dropSpeedRange);
    type.Field("xPositionRange", &FallCookies::xPositionRange);
    type.Field("fallY", &FallCookies::fallY);
    type.Field("minY", &FallCookies::minY);
    type.Method<&FallCookies::GenerateCookies>("GenerateCookies");
    type.Method<&FallCookies::DropCookies>("DropCookies");
    type.Method<&FallCookies::StopDropCookies>("StopDropCookies");
}

Vec3 FallCookies::Top() const { return {chance.Range(xPositionRange.x, xPositionRange.y), fallY, -6}; }

void FallCookies::GenerateCookies() {
    const auto& kinds = CookieDataManager::Instance()->cookiesPfs;
    while (int(arr.size()) < maxItem) {
        Ref<Object> item = kinds.at(size_t(chance.Range(0, int(kinds.size()))))->Make(object);
        item->Get<Cookie>()->ice->SetActive(false);
        item->SetLocalScale(Vec3(0.55f));
        item->SetPosition(Top());
        item->SetActive(false);
        arr.push_back({item, chance.Range(dropDelayRange.x, dropDelayRange.y),
                       chance.Range(dropSpeedRange.x, dropSpeedRange.y)});
    }
}

void FallCookies::DropCookies() {
    GenerateCookies();
    isDropping = true;
}

void FallCookies::StopDropCookies() { isDropping = false; }

void FallCookies::OnFrame() {
    if (!isDropping) return;
    for (FallingData& each : arr) {
        each.delay -= clocks.realFrame;
        if (each.delay > 0) continue;
        each.item->SetActive(true);
        const Vec3 place = each.item->Position() - Vec3(0, each.fallSpeed * clocks.realFrame, 0);
        each.item->SetPosition(place.y > minY ? place : Top());
    }
}

}  // namespace police
