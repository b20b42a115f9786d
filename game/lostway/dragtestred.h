#pragma once

#include "lostway/Groove.h"
#include "memory/Prelude.h"
#include "ui/Pointer.h"
#include "view/Camera.h"

namespace police {

// The knob of the control panel. It follows the finger in a forked groove, until it is released at the right end. Corners
// and ends have the same parent as the knob.
class dragtestred : public Component, public PointerListener {
public:
    std::vector<Ref<Object>> movePath, movePath2;    // corners of the groove's ways; it starts at movePath[0]
    Ref<Object> wrongPoint, wrongPoint1, rightPoint; // the groove's ends
    float distance = 0.16f;                  // metres within which it is at a wrong end; the right end has 2.5 times that
    Ref<Object> meshCollider;                // the visible knob, which the finger touches
    Ref<Object> blueEffect;                  // shown at the right end
    Ref<Camera> m_camera;                    // the camera that shows the panel
    bool isCanMove = false;
    std::function<void()> m_callBack;        // called when it is at the right end
    std::function<void()> DragBegin, EndDrag;    // called when a finger takes it, releases it

    void OnInitialized(std::function<void()> action) { m_callBack = std::move(action); }
    void Init();                             // reads both ways of the groove
    void Init2() { AddWay(movePath2); }      // reads the second way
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
    bool Follow(float run);                  // false: it can't come nearer to the finger
    bool IsAt(Ref<Object> end, float within) const { return glm::distance(object->Position(), end->Position()) < within; }
    void Grow(float size);
    void Release();
    void HintWhenIdle();
    void Hint();

    static constexpr int None = -1;
    int finger = None;                       // ID of the finger that holds it
    Vec2 grip{0}, wish{0};                   // from the knob to the finger at first; where the finger wants the knob
    Groove groove;
    CallId hint = 0;
};

}  // namespace police
