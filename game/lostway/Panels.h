#pragma once

#include <optional>

#include "memory/Prelude.h"
#include "ui/Rect.h"
#include "world/Tween.h"

// What comes onto the screen from its edge.
namespace police {

// Slides in when it is shown, and out before it is hidden.
class ShowOrHide : public Component {
public:
    Ref<Rect> m_originRectTransform;         // where it comes from

    void HideTween(float delayTime);         // gone in so many seconds

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Type<ShowOrHide>& type);

private:
    Tween SlideTo(Vec2 place, float seconds);
    std::optional<Vec2> m_defaultRectPosition;    // where it belongs, once it has been shown
};

// Slides to the place that the screen has room for.
class ScreenFit : public Component {
public:
    void OnCreated() override;
};

}  // namespace police
