#pragma once

#include "chase/ChaseRules.h"
#include "parts/Singleton.h"
#include "ui/Pointer.h"

namespace police::chase {

// Turns drags on the screen into swipes, one for each drag. Ignores drags while its object is inactive.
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

    int finger = -1;                      // ID of the finger that began the last drag; others are ignored
    bool onceDragComple = false;          // true: the current drag has already caused its swipe
    Vec2 totalDrag{0};                    // pixels since the drag began
};

}  // namespace police::chase
