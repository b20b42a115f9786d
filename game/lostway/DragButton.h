#pragma once

#include "memory/Prelude.h"
#include "ui/Pointer.h"

namespace police {

// A handle in a forked groove, from corner 0 to the end at corner 9:
//
//         0
//         |
//     3-2-1
//       |
//       4-5
//         |
//     8-7-6
//       |
//       9
//
// The handle follows the finger, but only along the groove.
class DragButton : public Component, public PointerListener {
public:
    std::vector<Ref<Object>> m_directObj;    // the corners, by the numbers in the drawing
    float m_margain = 0.01f;                 // roughly how far the finger may be from the groove, metres
    int m_rountinue = 1;                     // index of the corner nearest to the handle
    bool m_isComplete = false;               // true: the handle has reached the end

    // Sets the function to call when the handle reaches the end.
    void OnInitial(std::function<void()> callBack) { m_callBack = std::move(callBack); }
    void SetJudgeDis(float x, float y, float z);    // moves the handle towards the finger, which is at x, y, z

    void OnDragStart(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnDragEnd(const PointerEvent& event) override;
    static void Describe(Type<DragButton>& type);

private:
    Vec3 UnderFinger(const PointerEvent& event) const;
    std::function<void()> m_callBack;
    float offset = 0;                        // metres from the camera to the handle
    Vec3 m_distance{0};                      // from the finger to the handle
};

// A panel with a DragButton. No scene uses this class.
class TraffictManage : public Component {
public:
    Ref<DragButton> m_drag;
    void InitialParameter() {}
    void OnCreated() override { m_drag->OnInitial(nullptr); }
    static void Describe(Type<TraffictManage>& type) { type.Needs("m_drag", &TraffictManage::m_drag); }
};

}  // namespace police
