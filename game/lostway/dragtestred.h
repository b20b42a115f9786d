#pragma once

#include "lostway/Groove.h"
#include "memory/Prelude.h"
#include "ui/Pointer.h"
#include "view/Camera.h"

namespace police {

// The knob on the control panel of the traffic light. It follows the finger in a forked groove, until it is released at the
// correct end. The objects that mark corners and ends have the same parent as the knob.
class dragtestred : public Component, public PointerListener {
public:
    std::vector<Ref<Object>> movePath, movePath2;    // corners of the groove's two paths, from the start
    Ref<Object> wrongPoint, wrongPoint1, rightPoint; // the groove's ends
    // Metres within which the knob counts as being at a wrong end. For the correct end, the limit is 2.5 times as large.
    float distance = 0.16f;
    Ref<Object> meshCollider;                // the visible knob, which the finger touches
    Ref<Object> blueEffect;                  // shown when the knob is at the correct end
    Ref<Camera> m_camera;                    // the camera that shows the panel
    bool isCanMove = false;                  // true while the child can drag the knob
    std::function<void()> m_callBack;        // called when the knob is at the correct end
    std::function<void()> DragBegin, EndDrag;    // called when a finger takes the knob (DragBegin) or lets go (EndDrag)

    void OnInitialized(std::function<void()> action) { m_callBack = std::move(action); }
    void Init();                             // reads movePath and movePath2 into `groove`
    void Init2() { AddWay(movePath2); }      // reads only movePath2 into `groove`
    void OnFirstFrame() override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnFrame() override;
    void OnDestroyed() override;
    static void Describe(Type<dragtestred>& type);

private:
    void AddWay(const std::vector<Ref<Object>>& path);
    Vec2 OnPanel(Vec2 screenPoint) const;
    bool Follow(float run);                  // moves the knob by `run` at most; false: it can't come nearer to the finger
    bool IsAt(Ref<Object> end, float within) const { return glm::distance(object->Position(), end->Position()) < within; }
    void Grow(float size);
    void Release();
    void HintWhenIdle();
    void Hint();

    static constexpr int None = -1;
    int finger = None;                       // ID of the finger that holds the knob
    Vec2 grip{0}, wish{0};                   // `grip`: from the knob to the finger; `wish`: where the knob should go
    Groove groove;
    CallId hint = 0;
};

}  // namespace police
