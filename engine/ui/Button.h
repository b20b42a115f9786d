#pragma once

#include "ui/Pointer.h"

namespace engine {

// Raises `click` when a finger goes down and up on the button. Shrinks a little while pressed.
class Button : public Component, public PointerListener {
public:
    bool interactable = true;
    float pressedSize = 0.92f;           // scale while pressed; the touch area keeps its size
    Event<> click;
    bool IsInteractable() const;         // also checks the CanvasGroups of the button's ancestors
    float ShownSize() const { return shown; }    // current scale

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override;
    void OnFrame() override;
    void OnDisabled() override;
    static void Describe(Type<Button>& type);

private:
    int finger = -1;                     // id of the finger that presses it; -1: none
    bool isOn = false;                   // the finger that presses it is still on the button
    float shown = 1;
};

}  // namespace engine
