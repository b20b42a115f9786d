#pragma once

#include "ui/Pointer.h"
#include "ui/Rect.h"

namespace engine {

// A window onto something wider than itself, which a finger pulls to the side; let go, it glides on a little. A finger that
// began on a button inside scrolls too, and no longer taps that.
class ScrollView : public Component, public PointerListener {
public:
    Ref<Rect> content;                   // a child
    bool horizontal = true;              // false: only the game moves it
    float velocity = 0;                  // units a second

    // Where it stands: 0 at the left end, 1 at the right one, beyond them where the game has put it there.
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
    float Hidden() const;                // units of the content that lie outside
    void Pull(float units);
    bool held = false;
    float pulled = 0;                    // in this frame
};

}  // namespace engine
