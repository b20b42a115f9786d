#pragma once

#include "ui/Pointer.h"
#include "ui/Rect.h"

namespace engine {

// Shows a part of wider content, which a finger drags sideways. After release it glides on a little. A drag that begins on a
// button inside scrolls too, and does not click the button.
class ScrollView : public Component, public PointerListener {
public:
    Ref<Rect> content;                   // the wider content, a child of this object
    bool horizontal = true;              // false: fingers can't move the content, only the game can
    float velocity = 0;                  // speed of the content, units a second

    // Scroll position: 0 at the left end of the content, 1 at the right end. The game may also set a value below 0 or above 1.
    float Share() const;
    void SetShare(float share);

    bool TakesDrags() const override { return horizontal; }
    void OnDragStart(const PointerEvent&) override { held = true; }
    void OnDrag(const PointerEvent& event) override;
    void OnDragEnd(const PointerEvent&) override { held = false; }
    void OnFrame() override;
    void OnDisabled() override;
    static void Describe(Type<ScrollView>& type);

private:
    float Hidden() const;                // width of the content minus that of the visible part, units
    void Pull(float units);
    bool held = false;
    float pulled = 0;                    // distance that the finger dragged the content in this frame, units
};

}  // namespace engine
