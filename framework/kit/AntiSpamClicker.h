#pragma once

#include "ui/Button.h"
#include "world/Clocks.h"

namespace quillo {

using namespace engine;

enum class AntiSpamClickMode { MouseDown, MouseClick };    // MouseDown: raises Click on the press; MouseClick: on the release

// Ignores clicks that follow the last accepted one too quickly.
class AntiSpamClickerBase : public Component {
public:
    Event<Ref<Component>> Click;     // for listeners in code, which receive this component
    Event<> clickEvent;              // for listeners set in scenes; raised after Click
    AntiSpamClickMode clickMode = AntiSpamClickMode::MouseClick;
    static void Describe(Type<AntiSpamClickerBase>& type);

protected:
    bool IsTooSoon() const { return clocks.real - lastClickRealTime < _interval; }
    void Fire();

private:
    float _interval = 1;             // shortest time between two clicks, real seconds
    double lastClickRealTime = 0;
};

// An AntiSpamClickerBase for UI objects. If the object has a Button, uses the Button's clicks and ignores clickMode.
class AntiSpamClicker : public AntiSpamClickerBase {
public:
    void OnCreated() override;
    static void Describe(Type<AntiSpamClicker>& type) { type.Base<AntiSpamClickerBase>(); }

private:
    void OnClick() { if (!IsTooSoon()) Fire(); }
    Ref<Button> _button;
};

// An AntiSpamClickerBase for 3D objects with a collider.
class AntiSpamClicker3D : public AntiSpamClickerBase {
public:
    void OnFrame() override;
    static void Describe(Type<AntiSpamClicker3D>& type) { type.Base<AntiSpamClickerBase>(); }

private:
    bool isMouseDown = false;
    Vec2 lastMousePoint{0};          // where the press was, pixels
};

// Raises Click for every click of the Button on the same object.
class ButtonEvent : public Component {
public:
    Event<Ref<Component>> Click;     // listeners receive this component
    Ref<engine::Button> Button() const { return button; }
    void OnCreated() override;
    static void Describe(Type<ButtonEvent>& type) { type.Requires<engine::Button>(); }

private:
    Ref<engine::Button> button;
};

}  // namespace quillo
