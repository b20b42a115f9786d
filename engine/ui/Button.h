#pragma once

#include "ui/Pointer.h"

namespace engine {

// Tapped by a finger: clicks when it is let go on the button. Gives way a little while the finger is on it.
class Button : public Component, public PointerListener {
public:
    bool interactable = true;
    float pressedSize = 0.92f;           // in the picture only: what a finger meets stays where it is
    Event<> click;
    bool IsInteractable() const;         // and no group above shuts it
    float ShownSize() const { return shown; }

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override;
    void OnFrame() override;
    void OnDisabled() override;
    static void Describe(Type<Button>& type);

private:
    int finger = -1;                     // that presses it; -1: none
    bool isOn = false;                   // that finger has not slid off
    float shown = 1;
};

}  // namespace engine
