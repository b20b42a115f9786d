#pragma once

#include "ui/Pointer.h"

namespace police::MonitorScene {

// Base class of objects that one finger drags. The object ignores other fingers until that finger is lifted.
class HeldThing : public engine::PointerListener {
public:
    bool IsHeld() const { return finger != None; }
    void LetGo() { finger = None; }    // releases the object, even if the finger is still down

    void OnPointerDown(const engine::PointerEvent& event) override {
        if (IsHeld()) return;
        finger = event.id;
        OnGrasp(event);
    }
    void OnDrag(const engine::PointerEvent& event) override {
        if (finger == event.id) OnCarry(event);
    }
    void OnPointerUp(const engine::PointerEvent& event) override {
        if (finger != event.id) return;
        LetGo();
        OnRelease(event);
    }

protected:
    virtual void OnGrasp(const engine::PointerEvent&) {}
    virtual void OnCarry(const engine::PointerEvent&) {}
    virtual void OnRelease(const engine::PointerEvent&) {}

private:
    static constexpr int None = -1;
    int finger = None;
};

}  // namespace police::MonitorScene
