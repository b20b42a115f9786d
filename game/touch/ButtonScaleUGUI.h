#pragma once

#include "parts/Singleton.h"
#include "ui/Pointer.h"

namespace police {

// On a button: makes it a little larger while a finger presses it.
class ButtonScaleUGUI : public Component, public PointerListener {
public:
    Ref<Object> tweenTarget;              // the object that grows; null: the button
    Vec3 pressed{1.05f};                  // scale while pressed
    float duration = 0.01f;               // seconds to grow or shrink

    void OnFirstFrame() override;
    void OnPointerDown(const PointerEvent&) override { Tween(pressed); }
    void OnPointerUp(const PointerEvent&) override { Tween(originalScale); }
    static void Describe(Type<ButtonScaleUGUI>& type);

private:
    void Tween(Vec3 scale);
    Vec3 originalScale{1};
};

}  // namespace police
