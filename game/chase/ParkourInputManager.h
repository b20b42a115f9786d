#pragma once

#include "chase/ChaseRules.h"
#include "parts/Singleton.h"
#include "ui/Pointer.h"

namespace police::chase {

// Turns drags on the screen into swipes, one for each drag. Ignores drags while its object is inactive.
class ParkourInputManager : public Singleton<ParkourInputManager> {
public:
    Ref<EventTrigger> DragGesture;        // covers the screen
    Event<DragDirectionEnum> dragEndCallBack;

    void SetDragEndCallback(Thing* owner, std::function<void(DragDirectionEnum)> callback);    // replaces the previous one
    void SetActive(bool on) { object->SetActive(on); }

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Type<ParkourInputManager>& type);

private:
    void OnDragBegin(PointerEvent event);
    void OnDrag(PointerEvent event);
    void OnDragEnd(PointerEvent event);
    void Swipe();

    int finger = -1;                      // the last one that began a drag; others are ignored
    bool onceDragComple = false;          // this drag has made its swipe
    Vec2 totalDrag{0};                    // pixels since it began
};

}  // namespace police::chase
