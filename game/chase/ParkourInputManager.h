#pragma once

#include "chase/ChaseRules.h"
#include "parts/Singleton.h"
#include "ui/Pointer.h"

namespace police::chase {

// Recognises swipes. For each swipe, the function set by SetDragEndCallback() is called once with the direction: up, down, left
// or right.
class ParkourInputManager : public Singleton<ParkourInputManager> {
public:
    Ref<EventTrigger> DragGesture;        // receives the drags; covers the screen
    Event<DragDirectionEnum> dragEndCallBack;

    void SetDragEndCallback(Thing* owner, std::function<void(DragDirectionEnum)> callback);    // replaces the previous callback
    void SetActive(bool on) { object->SetActive(on); }

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Type<ParkourInputManager>& type);

private:
    void OnDragBegin(PointerEvent event);
    void OnDrag(PointerEvent event);
    void OnDragEnd(PointerEvent event);
    void Swipe();

    int finger = -1;                      // ID of the finger that last began a drag, or -1; only this finger can swipe
    bool onceDragComple = false;          // true: the current drag has already called the callback
    Vec2 totalDrag{0};                    // pixels since the drag began
};

}  // namespace police::chase
