#pragma once

#include "lostway/Groove.h"
#include "memory/Prelude.h"
#include "ui/Pointer.h"
#include "view/Camera.h"

namespace police {

// The knob of the control panel. It slides after the finger in a groove that forks, and is done when it is let go at the
// right end. All that it names lies beside it on the panel.
class dragtestred : public Component, public PointerListener {
public:
    std::vector<Ref<Object>> movePath, movePath2;    // the corners of the groove's ways; the first one is where it begins
    Ref<Object> wrongPoint, wrongPoint1, rightPoint; // the groove's ends
    float distance = 0.16f;                  // metres: so near to a wrong end it is there, and 2.5 times that to the right one
    Ref<Object> meshCollider;                // what is seen of it, and touched
    Ref<Object> blueEffect;                  // success
    Ref<Camera> m_camera;                    // that shows the panel
    bool isCanMove = false;
    std::function<void()> m_callBack;        // it has come to the right end
    std::function<void()> DragBegin, EndDrag;    // a finger takes it, lets it go

    void OnInitialized(std::function<void()> action) { m_callBack = std::move(action); }
    void Init();                             // learns the groove
    void Init2() { AddWay(movePath2); }      // and its other branch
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
    bool Follow(float run);                  // false: it has come as near to the finger as it can
    bool IsAt(Ref<Object> end, float within) const { return glm::distance(object->Position(), end->Position()) < within; }
    void Grow(float size);
    void Release();
    void HintWhenIdle();
    void Hint();

    static constexpr int None = -1;
    int finger = None;                       // that holds it
    Vec2 grip{0}, wish{0};                   // from the knob to that finger when it came, and where it wants the knob
    Groove groove;
    CallId hint = 0;
};

}  // namespace police
