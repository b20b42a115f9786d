#pragma once

#include <optional>

#include "memory/Prelude.h"
#include "ui/Rect.h"
#include "world/Tween.h"

// Panels that slide in from the edge of the screen.
namespace police {

// Slides in when it is shown, and out before it is hidden.
class ShowOrHide : public Component {
public:
    Ref<Rect> m_originRectTransform;         // its place outside the screen

    void HideTween(float delayTime);         // slides out in delayTime seconds, then hides

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Type<ShowOrHide>& type);

private:
    Tween SlideTo(Vec2 place, float seconds);
    std::optional<Vec2> m_defaultRectPosition;    // its place on the screen; null until it is first shown
};

// Slides to a place that depends on the screen's aspect ratio.
class ScreenFit : public Component {
public:
    void OnCreated() override;
};

}  // namespace police
