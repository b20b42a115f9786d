#pragma once

#include "ui/Button.h"
#include "world/Clocks.h"

namespace quillo {

using namespace engine;

enum class AntiSpamClickMode { MouseDown, MouseClick };    // the press counts, or press and release

// For a child who hammers: after a click that counts, those that come too soon are dropped.
class AntiSpamClickerBase : public Component {
public:
    Event<Ref<Component>> Click;     // for code; tells the clicker
    Event<> clickEvent;              // for scenes, after it
    AntiSpamClickMode clickMode = AntiSpamClickMode::MouseClick;
    static void Describe(Type<AntiSpamClickerBase>& type);

protected:
    bool IsTooSoon() const { return clocks.real - lastClickRealTime < _interval; }
    void Fire();

private:
    float _interval = 1;             // seconds of real time from one click to the next
    double lastClickRealTime = 0;
};

// On UI. A button on the same object decides what a click is; clickMode does where there is none.
class AntiSpamClicker : public AntiSpamClickerBase {
public:
    void OnCreated() override;
    static void Describe(Type<AntiSpamClicker>& type) { type.Base<AntiSpamClickerBase>(); }

private:
    void OnClick() { if (!IsTooSoon()) Fire(); }
    Ref<Button> _button;
};

// On a thing in space that has a collider.
class AntiSpamClicker3D : public AntiSpamClickerBase {
public:
    void OnFrame() override;
    static void Describe(Type<AntiSpamClicker3D>& type) { type.Base<AntiSpamClickerBase>(); }

private:
    bool isMouseDown = false;
    Vec2 lastMousePoint{0};          // where the press was, pixels
};

// Passes every click of its button on.
class ButtonEvent : public Component {
public:
    Event<Ref<Component>> Click;     // tells this component
    Ref<engine::Button> Button() const { return button; }
    void OnCreated() override;
    static void Describe(Type<ButtonEvent>& type) { type.Requires<engine::Button>(); }

private:
    Ref<engine::Button> button;
};

}  // namespace quillo
