#pragma once

#include "chase/ChaseRules.h"
#include "parts/Singleton.h"
#include "ui/Pointer.h"

namespace police::chase {

// Makes swipes of what a finger draws on the screen, one for each drag. Hidden, it takes none.
class ParkourInputManager : public Singleton<ParkourInputManager> {
public:
    Ref<EventTrigger> DragGesture;        // as wide as the screen
    Event<DragDirectionEnum> dragEndCallBack;

    void SetDragEndCallback(Thing* owner, std::function<void(DragDirectionEnum)> callback);    // in place of another
    void SetActive(bool on) { object->SetActive(on); }

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Type<ParkourInputManager>& type);

private:
    void OnDragBegin(PointerEvent event);
    void OnDrag(PointerEvent event);
    void OnDragEnd(PointerEvent event);
    void Swipe();

    int finger = -1;                      // the one that began to drag last; others don't count
    bool onceDragComple = false;          // this drag has made its swipe
    Vec2 totalDrag{0};                    // pixels since it began
};

}  // namespace police::chase
