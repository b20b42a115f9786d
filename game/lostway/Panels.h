#pragma once

#include <optional>

#include "memory/Prelude.h"
#include "ui/Rect.h"
#include "world/Tween.h"

// Panels that slide in from the edge of the screen.
namespace police {

// Makes a panel slide in when it is shown, and out before HideTween hides it.
class ShowOrHide : public Component {
public:
    Ref<Rect> m_originRectTransform;         // the panel's place outside the screen

    void HideTween(float delayTime);         // slides the panel out in delayTime seconds, then hides it

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Type<ShowOrHide>& type);

private:
    Tween SlideTo(Vec2 place, float seconds);
    std::optional<Vec2> m_defaultRectPosition;    // the panel's place on the screen; null until first shown
};

// Slides its object to a place that depends on the screen's aspect ratio.
class ScreenFit : public Component {
public:
    void OnCreated() override;
};

}  // namespace police
