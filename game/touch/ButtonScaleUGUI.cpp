#include "touch/ButtonScaleUGUI.h"

#include "world/Tween.h"

namespace police {

void ButtonScaleUGUI::Describe(Type<ButtonScaleUGUI>& type) {
    type.Field("tweenTarget", &ButtonScaleUGUI::tweenTarget);
    type.Field("pressed", &ButtonScaleUGUI::pressed);
    type.Field("duration", &ButtonScaleUGUI::duration);
}

void ButtonScaleUGUI::OnFirstFrame() {
    if (!tweenTarget) tweenTarget = object;
    originalScale = tweenTarget->LocalScale();
}

// In real time: the buttons of a dialog move while the game stands still.
void ButtonScaleUGUI::Tween(Vec3 scale) {
    StopTweens(this);
    ScaleTo(tweenTarget, scale, duration).With(Ease::Linear).InRealTime().For(this);
}

}  // namespace police
