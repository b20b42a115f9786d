#include "lostway/Panels.h"

#include "view/Camera.h"

namespace police {

void ShowOrHide::Describe(Type<ShowOrHide>& type) {
    type.Requires<Rect>();
    type.Needs("m_originRectTransform", &ShowOrHide::m_originRectTransform);
    type.Method<&ShowOrHide::HideTween>("HideTween");
}

Tween ShowOrHide::SlideTo(Vec2 place, float seconds) {
    StopTweens(this);
    Rect* rect = Get<Rect>().Get();
    return TweenTo(rect, [rect] { return Vec4(rect->position, 0, 0); }, [rect](Vec4 at) { rect->position = Vec2(at); },
                   Vec4(place, 0, 0), seconds).For(this);
}

void ShowOrHide::OnEnabled() {
    Vec2& place = Get<Rect>()->position;
    if (!m_defaultRectPosition) m_defaultRectPosition = place;
    place = m_originRectTransform->position;
    SlideTo(*m_defaultRectPosition, 0.5f);
}

void ShowOrHide::OnDisabled() { Get<Rect>()->position = m_originRectTransform->position; }

void ShowOrHide::HideTween(float delayTime) {
    SlideTo(m_originRectTransform->position, delayTime).OnComplete(this, [this] { object->SetActive(false); });
}

void ScreenFit::OnCreated() {
    After(RealSeconds(1), [this] {
        Vec3 place = object->Position();
        place.x = Camera::Main()->Aspect() < 1.7f ? 167.18f : 168.8f;
        MoveTo(object, place, 1);
    });
}

}  // namespace police
