#include "securitycheck/CameraCheck.h"

#include "securitycheck/Belt.h"
#include "world/Tween.h"

namespace police {

void CameraCheck::Describe(Type<CameraCheck>& type) {
    type.Needs("endPoint", &CameraCheck::endPoint);
    type.Needs("catchPoint", &CameraCheck::catchPoint);
}

void CameraCheck::OnCreated() {
    Singleton::OnCreated();
    Get<Camera>()->fieldOfView = Widened(Get<Camera>()->fieldOfView);
}

float CameraCheck::Widened(float fieldOfView) const {
    return fieldOfView * std::max(1.0f, 16.0f / 9 / Get<Camera>()->Aspect());
}

void CameraCheck::OnFirstFrame() {
    LuggageCheck::Instance()->OnComplete.Add(this, [this] { MoveTo(endPoint, 1, [this] { moveComplete.Raise(); }); });
}

void CameraCheck::MoveTo(Ref<Camera> target, float time, std::function<void()> complete) {
    Ref<Camera> own = Get<Camera>();
    engine::MoveTo(object, target->object->Position(), time);
    RotateTo(object, target->object->Rotation(), time);
    auto zoom = [own](float fieldOfView) { own->fieldOfView = fieldOfView; };
    TweenTo(own.Get(), [own] { return own->fieldOfView; }, zoom, Widened(target->fieldOfView), time)
        .OnComplete(this, [complete] { if (complete) complete(); });
}

}  // namespace police
