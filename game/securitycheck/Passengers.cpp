#include "securitycheck/Passengers.h"

#include "securitycheck/Belt.h"
#include "soundtrack/SoundManager.h"
#include "world/Tween.h"

namespace police {

void PutDownData::Describe(Type<PutDownData>& type) {
    type.Needs("startPoint", &PutDownData::startPoint);
    type.Needs("targetPoint", &PutDownData::targetPoint);
    type.Field("startDelay", &PutDownData::startDelay);
    type.Field("speed", &PutDownData::speed);
}

void PutDownControlCheck::Describe(Type<PutDownControlCheck>& type) {
    type.Field("data", &PutDownControlCheck::data);
    type.Needs("endPoint", &PutDownControlCheck::endPoint);
    type.Field("npc", &PutDownControlCheck::npc);
}

void PutDownControlCheck::OnFirstFrame() {
    After(RealSeconds(0.2), [this] { delay(); });
}

void PutDownControlCheck::delay() {
    for (size_t i = 0; i < npc.size(); i++) {
        const size_t turn = data.size() - 1 - i;
        Start(move(npc[i], data.at(turn), int(turn)));
        npc[i]->object->GetBelow<HideCheck>(true)->Init(int(i));
    }
}

static GameSeconds Walk(Ref<Object> body, Ref<Object> there, float seconds) {
    const Vec3 ahead = there->Position() - body->Position();
    RotateTo(body, LookRotation({ahead.x, 0, ahead.z}), 0.3f);
    MoveTo(body, there->Position(), seconds).With(Ease::Linear);
    return GameSeconds(seconds);
}

Routine PutDownControlCheck::move(Ref<Animator> passenger, PutDownData way, int index) {
    Ref<Object> body = passenger->object;
    co_await GameSeconds(way.startDelay);
    body->SetPosition(way.startPoint->Position());
    body->SetActive(true);
    co_await Walk(body, way.targetPoint, 2);

    Ref<HideCheck> suitcase = body->GetBelow<HideCheck>();
    RotateTo(body, way.targetPoint->Rotation(), 0.3f).OnComplete(suitcase.Get(), [suitcase] { suitcase->PutDown(); });
    passenger->SetTrigger("放下");
    suitcase->Get<Animator>()->SetTrigger("放下");
    co_await GameSeconds(1);
    LuggageCheck::Instance()->InitBox();
    Sounds().PlaySceneSound("CJ06_05放置行李箱");
    co_await GameSeconds(passenger->Current().length - 1);

    if (index == 2) After(RealSeconds(2), [this] { onComplete.Raise(); });
    co_await Walk(body, endPoint, way.speed);
    body->SetActive(false);
}

void PutdownCheck::Describe(Type<PutdownCheck>& type) {
    type.Needs("point", &PutdownCheck::point);
    type.Field("startDelay", &PutdownCheck::startDelay);
    type.Field("animaDelay", &PutdownCheck::animaDelay);
    type.Field("speed", &PutdownCheck::speed);
}

Routine PutdownCheck::Bring() {
    co_await GameSeconds(startDelay);
    co_await Walk(object, point.at(0), 2);
    Get<Animator>()->SetTrigger("放下");
    co_await GameSeconds(1);
    if (Ref<LuggageCheck> belt = LuggageCheck::Instance()) belt->InitBox();
    co_await GameSeconds(animaDelay - 1);
    co_await Walk(object, point.at(1), speed);
    object->SetActive(false);
}

void HideCheck::Init(int index) {
    onBelt = LuggageCheck::Instance()->threeBox.at(size_t(index));
    for (const auto& suitcase : object->Children()) suitcase->SetActive(suitcase->name == onBelt->name);
}

void HideCheck::PutDown() {
    Ref<Object> carried = object->Parent();
    carried->SetParent(onBelt->Parent());
    const Vec3 place = onBelt->LocalPosition();
    MoveLocalTo(carried, Axis::Y, place.y, 0.3f);    // over the belt's edge
    MoveLocalTo(carried, Axis::X, place.x, 0.65f);
    MoveLocalTo(carried, Axis::Z, place.z, 0.65f);
    RotateTo(carried, onBelt->Rotation(), 0.3f);
}

}  // namespace police
