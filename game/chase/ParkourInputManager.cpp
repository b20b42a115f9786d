#include "chase/ParkourInputManager.h"

namespace police::chase {

void ParkourInputManager::Describe(Type<ParkourInputManager>& type) {
    type.FullName("Vurodu.VivEr.ParkourInputManager");
    type.Needs("DragGesture", &ParkourInputManager::DragGesture);
}

void ParkourInputManager::SetDragEndCallback(Thing* owner, std::function<void(DragDirectionEnum)> callback) {
    dragEndCallBack.Clear();
    dragEndCallBack.Add(owner, std::move(callback));
}

void ParkourInputManager::OnEnabled() {
    finger = -1;
    DragGesture->dragStart.Add<&ParkourInputManager::OnDragBegin>(this);
    DragGesture->drag.Add<&ParkourInputManager::OnDrag>(this);
    DragGesture->dragEnd.Add<&ParkourInputManager::OnDragEnd>(this);
}

void ParkourInputManager::OnDisabled() {
    if (!DragGesture) return;
    DragGesture->dragStart.Remove<&ParkourInputManager::OnDragBegin>(this);
    DragGesture->drag.Remove<&ParkourInputManager::OnDrag>(this);
    DragGesture->dragEnd.Remove<&ParkourInputManager::OnDragEnd>(this);
}

void ParkourInputManager::OnDragBegin(PointerEvent event) {
    finger = event.id;
    totalDrag = Vec2(0);
    onceDragComple = false;
}

void ParkourInputManager::OnDrag(PointerEvent event) {
    constexpr float Far = 50;    // pixels
    if (event.id != finger || onceDragComple) return;
    totalDrag += event.delta;
    if (glm::length(totalDrag) > Far) Swipe();
}

void ParkourInputManager::OnDragEnd(PointerEvent event) {
    if (event.id != finger) return;
    if (!onceDragComple) Swipe();
    finger = -1;
}

void ParkourInputManager::Swipe() {
    onceDragComple = true;
    dragEndCallBack.Raise(ChaseRules::CalculateDirection(totalDrag));
}

}  // namespace police::chase
