#include "ui/Button.h"

#include <cmath>

#include "ui/Canvas.h"
#include "world/Clocks.h"

namespace engine {

void Button::Describe(Type<Button>& type) {
    type.Field("interactable", &Button::interactable);
    type.Field("pressedSize", &Button::pressedSize);
    type.Field("click", &Button::click);
}

bool Button::IsInteractable() const {
    for (const Object* at = object; at; at = at->Parent())
        if (Ref<CanvasGroup> group = at->Get<CanvasGroup>(); group && !group->interactable) return false;
    return interactable && IsActive();
}

void Button::OnPointerDown(const PointerEvent& event) {
    if (IsInteractable()) finger = event.id, isOn = true;
}

void Button::OnPointerUp(const PointerEvent& event) {
    if (event.id == finger) finger = -1;
}

void Button::OnPointerEnter(const PointerEvent& event) {
    if (event.id == finger) isOn = true;
}

void Button::OnPointerExit(const PointerEvent& event) {
    if (event.id == finger) isOn = false;
}

void Button::OnPointerClick(const PointerEvent&) {
    if (IsInteractable()) click.Raise();
}

void Button::OnFrame() {
    float wanted = finger >= 0 && isOn ? pressedSize : 1;
    shown = std::abs(wanted - shown) < 0.002f ? wanted : Lerp(shown, wanted, 1 - std::exp(-25 * clocks.realFrame));
}

void Button::OnDisabled() {
    finger = -1;
    shown = 1;
}

}  // namespace engine
