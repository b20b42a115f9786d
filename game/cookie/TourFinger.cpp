#include "cookie/TourFinger.h"

#include "cookie/CookieController.h"
#include "ui/Input.h"

namespace police {

constexpr float Round = 2;    // seconds from the first to the last cookie

void TourFinger::Move(const std::array<PiecePtr, 3>& way) {
    path.clear();
    for (const PiecePtr& cookie : way) path.push_back(CookieController::Instance()->map->Get(cookie));
    object->SetActive(true);
    Begin();
}

void TourFinger::StopMove() {
    Forget();
    object->SetActive(false);
}

void TourFinger::Begin() {
    Forget();
    time = 0;
    isWatching = false;
    object->SetPosition(path.front()->object->Position());
}

void TourFinger::Forget() {
    const Chain& chain = CookieController::Instance()->cookieRuleHandler->chain;
    for (Ref<Cookie> cookie : cookies)
        if (cookie && !chain.Has(cookie->piece)) cookie->Resume();
    cookies.clear();
    for (Ref<Object> line : std::exchange(objsOfline, {})) line->Destroy();
}

void TourFinger::OnFrame() {
    time += clocks.frame;
    if (input.Held() && !std::exchange(isWatching, true)) Forget();
    if (time > Round && !input.Held()) Begin();
    const bool isLinking = CookieController::Instance()->cookieRuleHandler->chain.Length() > 0;
    object->SetLocalScale(Vec3(isLinking ? 0 : 1));    // not over the cookies that the child links
    float share = Clamp01(time / Round) * float(path.size() - 1);
    size_t leg = std::min(size_t(share), path.size() - 2);
    object->SetPosition(Lerp(path[leg]->object->Position(), path[leg + 1]->object->Position(), share - float(leg)));
    if (isWatching || size_t(share + 0.4f) < cookies.size()) return;
    Ref<Cookie> next = path.at(cookies.size());
    next->Hightlight();
    if (!cookies.empty()) objsOfline.push_back(CookieRuleHandler::LineEffect(*cookies.back()->piece, *next->piece));
    cookies.push_back(next);
}

}  // namespace police
