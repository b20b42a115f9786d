#pragma once

#include "memory/Prelude.h"
#include "ui/Pointer.h"

namespace police {

// A handle in a groove that forks, from corner 0 to its end at 9:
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
// It goes where the finger goes, but leaps over no wall.
class DragButton : public Component, public PointerListener {
public:
    std::vector<Ref<Object>> m_directObj;    // the corners
    float m_margain = 0.01f;                 // metres that the finger's way may be longer than the groove
    int m_rountinue = 1;                     // the corner that the handle is at, or nearest to
    bool m_isComplete = false;               // it has come to the end

    void OnInitial(std::function<void()> callBack) { m_callBack = std::move(callBack); }    // at the end
    void SetJudgeDis(float x, float y, float z);    // the finger wants it there

    void OnDragStart(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnDragEnd(const PointerEvent& event) override;
    static void Describe(Type<DragButton>& type);

private:
    Vec3 UnderFinger(const PointerEvent& event) const;
    std::function<void()> m_callBack;
    float offset = 0;                        // metres in front of the camera
    Vec3 m_distance{0};                      // from the finger to the handle
};

// Has such a handle, which does nothing yet.
class TraffictManage : public Component {
public:
    Ref<DragButton> m_drag;
    void InitialParameter() {}
    void OnCreated() override { m_drag->OnInitial(nullptr); }
    static void Describe(Type<TraffictManage>& type) { type.Needs("m_drag", &TraffictManage::m_drag); }
};

}  // namespace police
