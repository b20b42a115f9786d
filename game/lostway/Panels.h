#pragma once

#include <optional>

#include "memory/Prelude.h"
#include "ui/Rect.h"
#include "world/Tween.h"

namespace police {

// Slides a panel onto the screen when its object is activated.
class ShowOrHide : public Component {
public:
    Ref<Rect> m_originRectTransform;         // the panel's place outside the screen

    void HideTween(float delayTime);         // slides the panel out, which takes delayTime seconds, and then hides it

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Type<ShowOrHide>& type);

private:
    Tween SlideTo(Vec2 place, float seconds);
    std::optional<Vec2> m_defaultRectPosition;    // the panel's place on the screen; null until first shown
};

// One second after its creation, slides its object to a place that depends on the screen's aspect ratio.
class ScreenFit : public Component {
public:
    void OnCreated() override;
};

}  // namespace police
