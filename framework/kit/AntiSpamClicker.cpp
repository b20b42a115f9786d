#include "kit/AntiSpamClicker.h"

#include "kit/RayUtil.h"

namespace quillo {

void AntiSpamClickerBase::Describe(Type<AntiSpamClickerBase>& type) {
    type.Field("clickMode", &AntiSpamClickerBase::clickMode);
    type.Field("clickEvent", &AntiSpamClickerBase::clickEvent);
    type.Field("_interval", &AntiSpamClickerBase::_interval);
}

void AntiSpamClickerBase::Fire() {
    lastClickRealTime = clocks.real;
    Click.Raise(this);
    clickEvent.Raise();
}

void AntiSpamClicker::OnCreated() {
    _button = Get<Button>();
    if (_button) return _button->click.Add<&AntiSpamClicker::OnClick>(this);
    Ref<EventTrigger> trigger = object->Add<EventTrigger>();
    Event<PointerEvent>& event = clickMode == AntiSpamClickMode::MouseDown ? trigger->down : trigger->click;
    event.Add(this, [this](const PointerEvent&) { OnClick(); });
}

void AntiSpamClicker3D::OnFrame() {
    if (IsTooSoon() || !(input.Pressed() || input.Released())) return;
    bool isOnTop = UniversalRaycaster::IsOnTop(object);
    if (input.Pressed()) {
        isMouseDown = isOnTop;
        lastMousePoint = input.Pointer();
        if (isOnTop && clickMode == AntiSpamClickMode::MouseDown) Fire();
    } else if (std::exchange(isMouseDown, false) && isOnTop && clickMode == AntiSpamClickMode::MouseClick &&
               glm::distance(input.Pointer(), lastMousePoint) < EventSystem::Current()->dragThreshold) {
        Fire();
    }
}

void ButtonEvent::OnCreated() {
    button = Get<engine::Button>();
    button->click.Add(this, [this] { Click.Raise(this); });
}

}  // namespace quillo
